import QtQuick
import QtQuick.Templates as T
import Quorvan.Core

// A box to press. (One that can't be pressed is a Rectangle.)
T.AbstractButton {
    id: root

    property color color: Theme.page
    property color bordercolor: color
    property int borderWidth: 1
    property real radius: 0

    implicitWidth: implicitContentWidth + leftPadding + rightPadding
    implicitHeight: implicitContentHeight + topPadding + bottomPadding
    opacity: enabled ? 1 : 0.5
    // Enter does what Space does, and both do it once, however long they are held.
    Keys.onSpacePressed: event => event.accepted = event.isAutoRepeat
    Keys.onReleased: event => event.accepted = event.isAutoRepeat && event.key === Qt.Key_Space
    Keys.onReturnPressed: event => press(event)
    Keys.onEnterPressed: event => press(event)

    function press(event) {
        if (!event.isAutoRepeat) clicked()
    }

    background: Rectangle {
        color: Theme.touched(root.color, root.hovered, root.down)
        radius: root.radius
        border.width: root.borderWidth
        border.color: root.bordercolor

        FocusRing { shown: root.visualFocus; around: root.radius }
    }
}
