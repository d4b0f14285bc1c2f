pragma ComponentBehavior: Bound
import QtQuick
import Quorvan.Core
import Quorvan.Health

// Each network interface with its state and its addresses.
HealthCard {
    id: root

    Repeater {
        model: root.block.parts

        Column {
            id: entry

            required property var modelData

            topPadding: Theme.Close

            Row {
                HealthValue { width: root.innerWidth - badge.width; height: badge.height; text: entry.modelData.label }
                StatusBadge { id: badge; block: entry.modelData }
            }
            Row {
                spacing: Theme.Apart

                Repeater {
                    model: entry.modelData.parts

                    InfoRow { width: (root.innerWidth - Theme.Apart) / 2 }
                }
            }
            Rectangle { width: root.innerWidth; height: 1; color: HealthLook.dividerColor }
        }
    }
}
