import QtQuick
import Quorvan.Components
import Quorvan.Core

// A text that leads somewhere.
SimpleContainer {
    id: root

    property color textColor: Theme.darkMode ? "#FFFFFF" : Theme.accent

    color: "transparent"
    radius: Theme.Tight
    Accessible.role: Accessible.Link

    contentItem: Regular {
        text: root.text
        size: Theme.Small
        color: root.textColor
        font.underline: true
    }
    HoverHandler { cursorShape: Qt.PointingHandCursor }
}
