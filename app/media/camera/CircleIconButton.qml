import QtQuick
import Quorvan.Components
import Quorvan.Media

// A button over the camera's picture.
IconButton {
    size: 52
    iconSize: 26
    color: MediaLook.shade
    bordercolor: MediaLook.line
    iconColor: MediaLook.ink
    focusPolicy: Qt.TabFocus // after a click, Space still works the shutter
}
