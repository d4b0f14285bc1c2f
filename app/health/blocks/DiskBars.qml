pragma ComponentBehavior: Bound
import QtQuick
import Quorvan.Core
import Quorvan.Health

// How full each file system is.
HealthCard {
    id: root

    Repeater {
        model: root.block.parts

        Column {
            id: disk

            required property var modelData

            topPadding: 6
            bottomPadding: Theme.Close
            spacing: 6

            Row {
                HealthValue { width: root.innerWidth - usage.width; text: disk.modelData.label; color: Theme.text }
                HealthValue {
                    id: usage
                    text: disk.modelData.value
                    color: Theme.text
                    fontWeight: Font.Normal
                    wrapMode: Text.Wrap
                    width: Math.round(0.65 * root.innerWidth)
                    horizontalAlignment: Text.AlignRight
                    lines: 2
                }
            }
            HealthBar { width: root.innerWidth; height: 5; block: disk.modelData }
        }
    }
}
