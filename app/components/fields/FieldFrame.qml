import QtQuick
import Quorvan.Components
import Quorvan.Core
import Quorvan.Dialogs

// What lies around the text of a field: its heading, its box, the label on the box's upper edge or in its middle,
// and the error below.
Item {
    id: root

    required property bool focused
    required property bool filled // holds text
    property string heading
    property string label
    property string error
    property real textX: Theme.Near
    property bool underline: false
    property real radius: Theme.FieldRadius
    property color fill: "transparent"
    property color surface: ThisPage.page instanceof Sheet ? Theme.raised : Theme.page // what the field stands on
    property int fontSize: Theme.Small

    readonly property real above: headingText.visible ? headingText.height + 6 : root.label ? 7 : 0
    readonly property real below: errorText.visible ? errorText.height + 2 : 0
    readonly property bool labelRests: !focused && !filled

    Regular {
        id: headingText
        visible: text !== ""
        width: root.width
        text: root.heading
        start: true
    }
    Rectangle {
        id: box
        y: root.above
        width: root.width
        height: root.height - root.above - root.below
        radius: root.underline ? 0 : root.radius
        color: root.fill
        border.width: root.underline ? 0 : root.focused ? 2 : 1
        border.color: root.error ? Theme.danger : root.focused ? Theme.accent : Theme.line

        Rectangle {
            visible: root.underline
            anchors.bottom: parent.bottom
            width: parent.width
            height: box.border.width || (root.focused ? 2 : 1)
            color: box.border.color
        }
    }
    Rectangle {
        visible: labelText.visible && !root.labelRests
        x: labelText.x - 4
        y: box.y
        width: labelText.width + 8
        height: 2
        color: root.surface
    }
    Regular {
        id: labelText
        visible: text !== ""
        text: root.label
        size: root.fontSize
        color: root.error ? Theme.danger : root.focused ? Theme.accent : Theme.muted
        start: true
        lines: 1
        leastSize: Theme.Tiny
        x: root.labelRests ? root.textX : Theme.Near
        y: root.labelRests ? box.y + (Math.min(box.height, Theme.FieldHeight) - height) / 2 : box.y - height / 2
        width: Math.min(implicitWidth, root.width - x - Theme.Near)

        Behavior on y { NumberAnimation { duration: 100 } }
    }
    Regular {
        id: errorText
        visible: text.trim() !== ""
        anchors.bottom: parent.bottom
        x: Theme.Near
        width: root.width - x
        text: root.error
        size: Theme.Small
        color: Theme.textIn(Theme.danger, root.surface)
        start: true
        lines: 1
    }
}
