import QtQuick
import QtQuick.Layouts
import QtQuick.Templates as T
import Quorvan.Components
import Quorvan.Core
import Quorvan.Dialogs
import Quorvan.Settings

// The terms as they stand, and the pencil that opens their sheet.
SetupCard {
    id: root

    required property var terms
    signal edited(var terms)

    RowLayout {
        Regular { Layout.fillWidth: true; text: qsTr("terms"); fontWeight: Font.Medium; start: true }
        IconButton {
            iconName: "edit"
            iconSize: 20
            text: qsTr("editterms")
            onClicked: Dialogs.childbottomsheet("TermsBottomSheet", {terms: Array.from(root.terms)})
                .then(terms => { if (terms) root?.edited(terms) })
        }
    }
    Regular {
        Layout.fillWidth: true
        text: Texts.fill(qsTr("termsswitch"), {page: qsTr("common_setting")})
        size: Theme.Small
        color: Theme.muted
        start: true
    }
    Rectangle {
        Layout.fillWidth: true
        implicitHeight: 130
        radius: Theme.FieldRadius
        color: "transparent"
        border.color: Theme.line

        Regular { anchors.centerIn: parent; visible: root.terms.length === 0; text: qsTr("noadded"); color: Theme.muted }
        Flickable {
            id: view
            anchors { fill: parent; margins: Theme.Close }
            contentHeight: lines.height
            interactive: contentHeight > height
            boundsBehavior: Flickable.StopAtBounds
            clip: true
            T.ScrollBar.vertical: Scrollbar {}

            Regular {
                id: lines
                width: view.width - Theme.Near
                text: Array.from(root.terms).map(term => "• " + term).join("\n")
                start: true
            }
        }
    }
}
