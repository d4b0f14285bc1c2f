import QtQuick
import QtQuick.Layouts
import Quorvan.Catalogue
import Quorvan.Components
import Quorvan.Core

// Below the preview: what is left out, the printer, and the two ways to paper.
FootBar {
    id: root

    required property LabelPreview preview

    isLined: true

    Regular {
        Layout.fillWidth: true
        visible: root.preview.leftOut !== ""
        text: Texts.fill(qsTr("labelsleftout"), {names: root.preview.leftOut})
        size: Theme.Small
        color: Theme.textIn(Theme.danger, Theme.page)
        start: true
    }
    SettingsWidget {
        Layout.fillWidth: true
        iconName: "print"
        text: Texts.fill(qsTr("roleprinter"), {role: qsTr("rolebarcode")})
        subtitle: root.preview.printerName || qsTr("labelprinternotset")
        trailing: Semibold { text: qsTr("changeroleprinter"); size: Theme.Body; color: Theme.accent }
        onClicked: root.preview.changePrinter()
    }
    RowLayout {
        enabled: root.preview.count > 0
        spacing: Theme.Close

        OutlineButton {
            Layout.fillWidth: true
            Layout.preferredWidth: 1
            text: qsTr("savelabelpdf")
            bordercolor: Theme.accent
            textColor: Theme.accent
            onClicked: root.preview.savePdf()
        }
        MyButton {
            Layout.fillWidth: true
            Layout.preferredWidth: 1
            text: Texts.fill(qsTr("printlabels"), {count: root.preview.count})
            onClicked: root.preview.print()
        }
    }
}
