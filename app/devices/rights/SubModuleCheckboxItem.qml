import QtQuick
import Quorvan.Components
import Quorvan.Core

// A sub-module that is granted or not. The whole row is pressed.
SimpleContainer {
    id: root

    property bool isSelected
    property bool showDivider

    z: visualFocus ? 1 : 0 // the next row would cover the foot of the ring
    height: 50
    radius: Theme.FieldRadius
    color: Theme.raised
    Accessible.role: Accessible.CheckBox
    Accessible.checked: isSelected

    Rectangle {
        id: box
        x: Theme.Apart
        anchors.verticalCenter: parent.verticalCenter
        width: 22
        height: 22
        radius: Theme.FieldRadius
        color: Qt.alpha(Theme.accent, root.isSelected ? 1 : 0)
        border.color: root.isSelected ? Theme.accent : Theme.muted

        Behavior on color { ColorAnimation { duration: 150 } }
        Icon { anchors.centerIn: parent; visible: root.isSelected; name: "check"; size: 16; color: Theme.textOn(Theme.accent) }
    }
    Regular {
        anchors { left: box.right; right: parent.right; margins: Theme.Near; verticalCenter: parent.verticalCenter }
        text: root.text
        start: true
        lines: 2
        wrapMode: Text.Wrap
    }
    Rectangle {
        anchors { left: box.left; right: parent.right; rightMargin: Theme.Apart; bottom: parent.bottom }
        height: 1
        visible: root.showDivider
        color: Theme.edge
    }
}
