pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Layouts
import Quorvan.Catalogue
import Quorvan.Components
import Quorvan.Core

ColumnLayout {
    id: root

    required property ImeiSerials serials
    property bool isShown: true // rows are made only then

    spacing: Theme.Close

    FormNote { visible: root.serials.isFixed; text: qsTr("listisfixed") }
    Repeater {
        model: root.isShown ? root.serials.entries : null

        ImeiEntry { enabled: !root.serials.isFixed; list: root.serials; onLeaving: add.forceActiveFocus() }
    }
    RowLayout {
        visible: !root.serials.isFixed
        spacing: Theme.Close

        FormButton { id: add; text: qsTr("addanumber"); onClicked: root.serials.addRow() }
        FormButton { text: qsTr("scanacode"); iconName: "qr_code_scanner"; onClicked: root.serials.scan() }
    }
}
