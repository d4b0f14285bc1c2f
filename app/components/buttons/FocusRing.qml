import QtQuick
import Quorvan.Core

// Shows where the keyboard is: lies around the background of a control. In two colours, so that it is seen on any ground.
Rectangle {
    id: root

    required property bool shown
    property real around: 0 // the radius of what it surrounds

    anchors.fill: parent
    anchors.margins: -4
    visible: shown
    radius: around + 4
    color: "transparent"
    border { width: 2; color: Theme.accent }

    Rectangle {
        anchors { fill: parent; margins: 2 }
        radius: root.around + 2
        color: "transparent"
        border { width: 2; color: Theme.page }
    }
}
