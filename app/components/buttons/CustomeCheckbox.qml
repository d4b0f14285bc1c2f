import QtQuick
import Quorvan.Components
import Quorvan.Core

// A box to tick, with its label. Bind `value` to what it stands for: `changed` only asks for another one.
FieldButton {
    id: root

    property bool value: false
    property string label
    signal changed(bool value)

    implicitWidth: label ? text.x + Math.ceil(words.advanceWidth) : 18
    implicitHeight: Math.max(24, text.height)
    opacity: enabled ? 1 : 0.5
    Accessible.role: Accessible.CheckBox
    Accessible.checked: value
    Accessible.name: label
    onClicked: changed(!value)

    TextMetrics { id: words; font: text.font; text: root.label } // the label's own implicit width changes as it wraps
    Rectangle {
        id: box
        anchors.verticalCenter: parent.verticalCenter
        width: 18
        height: 18
        radius: 2
        color: Theme.touched(root.value ? Theme.darkMode ? Theme.divider : Theme.primaryColor : "transparent", root.hovered, root.down)
        border.width: root.value ? 0 : 1.5
        border.color: Theme.muted

        Icon {
            anchors.centerIn: parent
            visible: root.value
            name: "check"
            size: 16
            color: Theme.textOn(box.color)
        }
        FocusRing { shown: root.visualFocus; around: 2 }
    }
    Regular {
        id: text
        x: 18 + Theme.Close
        width: root.width - x + Theme.Tight // a last letter may overhang
        anchors.verticalCenter: parent.verticalCenter
        text: root.label
        size: Theme.Small
        start: true
    }
}
