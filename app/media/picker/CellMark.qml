import QtQuick
import Quorvan.Core

// Shows on which picture the keyboard is, whatever its colours.
Rectangle {
    anchors.fill: parent
    color: "transparent"
    border { width: 3; color: Theme.accent }

    Rectangle {
        anchors { fill: parent; margins: 3 }
        color: "transparent"
        border { width: 2; color: Theme.page }
    }
}
