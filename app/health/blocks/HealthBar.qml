import QtQuick
import Quorvan.Health

Rectangle {
    id: root

    required property var block

    radius: height / 2
    color: HealthLook.dividerColor

    Rectangle {
        width: root.width * Math.max(0, Math.min(1, root.block.percent / 100))
        height: root.height
        radius: root.radius
        color: HealthLook.of(root.block.tone)
    }
}
