import QtQuick
import Quorvan.Components
import Quorvan.Core

Rectangle {
    width: word.implicitWidth + 2 * Theme.Far
    height: 76
    rotation: -18
    opacity: 0.6
    radius: Theme.BoxRadius
    color: "transparent"
    border { width: 5; color: Theme.danger }
    antialiasing: true

    Semibold {
        id: word
        anchors.centerIn: parent
        text: "CANCELLED"
        size: 36
        fontWeight: Font.Bold
        font.letterSpacing: 3
        color: Theme.danger
    }
}
