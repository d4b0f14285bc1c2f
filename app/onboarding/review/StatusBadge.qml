import QtQuick
import Quorvan.Components
import Quorvan.Core

// A word on the standing of a business, behind a dot that pulses.
Semibold {
    id: root

    required property color tint

    leftPadding: dot.x + dot.width + Theme.Close
    rightPadding: Theme.Near
    topPadding: 6
    bottomPadding: 6
    size: Theme.Small
    color: tint

    Rectangle { z: -1; anchors.fill: parent; radius: height / 2; color: Qt.alpha(root.tint, 0.15); border.color: root.tint }
    Rectangle {
        id: dot
        anchors.verticalCenter: parent.verticalCenter
        x: Theme.Near
        width: 8
        height: 8
        radius: 4
        color: root.tint
        scale: 0.95 + 0.35 * pulse

        property real pulse
        Endless on pulse { item: root; duration: 1500; easing.type: Easing.InOutQuad }
    }
}
