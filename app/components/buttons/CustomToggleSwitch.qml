import QtQuick
import Quorvan.Components
import Quorvan.Core

// A switch. Bind `value` to what it switches: `changed` only asks for another one.
FieldButton {
    id: root

    property bool value: false
    signal changed(bool value)

    implicitWidth: 54
    implicitHeight: 30
    opacity: enabled ? 1 : 0.5
    Accessible.role: Accessible.CheckBox
    Accessible.checked: value
    Accessible.name: text
    onClicked: changed(!value)

    background: Rectangle {
        radius: height / 2
        color: Theme.touched(root.value ? Theme.accent : Theme.divider, root.hovered, root.down)

        Behavior on color { ColorAnimation { duration: 280; easing.type: Easing.InOutQuad } }
        FocusRing { shown: root.visualFocus; around: root.height / 2 }
    }
    Rectangle {
        x: root.value ? root.width - width - 3.5 : 3.5
        anchors.verticalCenter: parent.verticalCenter
        width: 23
        height: 23
        radius: 11.5
        color: Theme.page

        Behavior on x { NumberAnimation { duration: 280; easing.type: Easing.InOutQuad } }
    }
}
