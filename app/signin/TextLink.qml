import QtQuick
import Quorvan.Components
import Quorvan.Core

// A text that leads somewhere.
SimpleContainer {
    id: root

    color: "transparent"
    radius: Theme.Tight
    Accessible.role: Accessible.Link

    contentItem: Regular {
        text: root.text
        size: Theme.Small
        color: Theme.accent
        font.underline: true
    }
    HoverHandler { cursorShape: Qt.PointingHandCursor }
}
