pragma ComponentBehavior: Bound
import QtQuick
import Quorvan.Components
import Quorvan.Core

// Three dots that swell one after the other.
Row {
    id: root

    property color color: Theme.accent
    property real dotSize: 10
    property int duration: 1200
    property real turn

    spacing: 8
    leftPadding: 4
    rightPadding: 4

    Endless on turn { item: root; duration: root.duration }

    Repeater {
        model: 3
        Item {
            id: place
            required property int index
            readonly property real phase: (root.turn - index / 5 + 1) % 1

            width: root.dotSize
            height: width

            Rectangle {
                anchors.centerIn: parent
                width: root.dotSize * (1 - 1.2 * Math.abs(place.phase - 0.5))
                height: width
                radius: width / 2
                color: root.color
            }
        }
    }
}
