import QtQuick
import QtQuick.Templates as T

// A button without a look. Enter does what Space does, and both do it once, however long they are held.
T.AbstractButton {
    function press(event) { if (!event.isAutoRepeat) clicked() }

    Keys.onSpacePressed: event => event.accepted = event.isAutoRepeat
    Keys.onReleased: event => event.accepted = event.isAutoRepeat && event.key === Qt.Key_Space
    Keys.onReturnPressed: event => press(event)
    Keys.onEnterPressed: event => press(event)
}
