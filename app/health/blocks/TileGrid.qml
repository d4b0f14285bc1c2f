pragma ComponentBehavior: Bound
import QtQuick
import Quorvan.Core
import Quorvan.Health

// A tile for each core, six in a row.
HealthCard {
    id: root

    Grid {
        id: grid
        columns: 6
        spacing: 6

        Repeater {
            model: root.block.parts

            Rectangle {
                id: tile

                required property var modelData

                width: Math.floor((root.innerWidth - 5 * grid.spacing) / 6)
                height: 62
                radius: Theme.Close
                color: HealthLook.surfaceColor
                border.color: Qt.alpha(HealthLook.of(modelData.tone), 0.3)

                HealthLabel { x: 2; y: 6; width: tile.width - 4; height: 16; start: false; size: Theme.Tiny; text: tile.modelData.label }
                HealthValue { x: 2; y: 24; width: tile.width - 4; height: 20; start: false; text: tile.modelData.value; tone: tile.modelData.tone }
                HealthBar { x: 6; y: 50; width: tile.width - 12; height: 3; block: tile.modelData }
            }
        }
    }
}
