pragma ComponentBehavior: Bound
import QtQuick
import Quorvan.Health

HealthCard {
    id: root

    Repeater {
        model: root.block.parts

        InfoRow {
            id: row

            required property int index

            width: root.innerWidth

            Rectangle { visible: row.index > 0; width: row.width; height: 1; color: HealthLook.dividerColor }
        }
    }
}
