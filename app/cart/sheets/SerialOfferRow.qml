import QtQuick
import QtQuick.Layouts
import QtQuick.Templates as T
import Quorvan.Components
import Quorvan.Core

// One number in ItemSerialNo.
T.AbstractButton {
    id: root

    required property string number
    required property bool isChosen
    required property bool isNew
    required property bool isSold
    required property bool isRefused
    property bool current: false

    text: number
    implicitHeight: 44
    leftPadding: Theme.Near
    rightPadding: Theme.Near
    focusPolicy: Qt.NoFocus // the keyboard stays in the field
    Accessible.role: Accessible.CheckBox
    Accessible.checked: isChosen

    background: Rectangle {
        radius: Theme.FieldRadius
        color: Theme.touched("transparent", root.hovered || root.current, root.down)
        border.width: root.current ? 1 : 0
        border.color: Theme.accent
    }
    contentItem: RowLayout {
        spacing: Theme.Near

        CustomeCheckbox { value: root.isChosen; focusPolicy: Qt.NoFocus; Accessible.ignored: true; onChanged: root.clicked() }
        Regular { Layout.fillWidth: true; text: root.number; start: true; lines: 1; elide: Text.ElideMiddle }
        Tag {
            text: root.isSold ? qsTr("serialissold") : root.isNew ? qsTr("serialisnew") : root.isRefused ? qsTr("serialisinstock") : ""
            color: root.isRefused ? Theme.danger : Theme.accent
        }
    }
}
