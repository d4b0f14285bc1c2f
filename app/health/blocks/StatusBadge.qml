import QtQuick
import Quorvan.Components
import Quorvan.Core
import Quorvan.Health

// A state in its colour: a pill, or a small chip.
Regular {
    id: root

    required property var block
    readonly property color tint: HealthLook.of(block.tone)

    height: 20
    leftPadding: 6
    rightPadding: 6
    text: block.value
    size: Theme.Tiny
    fontWeight: Font.Bold
    color: HealthLook.ink(block.tone)
    lines: 1

    Rectangle {
        z: -1
        anchors.fill: parent
        radius: root.block.isChip ? 4 : height / 2
        color: Qt.alpha(root.tint, root.block.isChip ? 0.12 : 0.15)
        border.color: Qt.alpha(root.tint, root.block.isChip ? 0.3 : 0.4)
    }
}
