import QtQuick
import Quorvan.Core
import Quorvan.Health

HealthCard {
    id: root

    title: ""
    spacing: Theme.Close

    RingPainter {
        x: Math.round((root.innerWidth - width) / 2)
        width: 64
        height: 64
        progress: root.block.percent / 100
        color: HealthLook.of(root.block.tone)
        trackColor: HealthLook.surfaceColor

        HealthValue { anchors { fill: parent; margins: 9 } start: false; text: root.block.value; tone: root.block.tone }
    }
    HealthLabel { width: root.innerWidth; start: false; text: root.block.label }
}
