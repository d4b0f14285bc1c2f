import QtQuick
import Quorvan.Core

// Shows where the keyboard is: lies around the background of a control.
Rectangle {
    required property bool shown
    property real around: 0 // the radius of what it surrounds

    anchors.fill: parent
    anchors.margins: -4
    visible: shown
    radius: around + 4
    color: "transparent"
    border.width: 2
    border.color: Theme.accent
}
