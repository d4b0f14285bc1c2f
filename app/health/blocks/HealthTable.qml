pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Templates as T
import Quorvan.Components
import Quorvan.Core
import Quorvan.Health

// Rows of cells in columns of equal width, under their titles. In little room they scroll sideways.
HealthCard {
    id: root

    readonly property int columns: block.header.length
    readonly property int cellWidth: Math.max(72, innerWidth / columns)

    function alignment(column: int): int {
        return column < columns - block.rightColumns ? Text.AlignLeft : Text.AlignRight
    }

    Flickable {
        id: view
        width: root.innerWidth
        height: rows.height
        contentWidth: rows.width
        interactive: contentWidth > width
        clip: interactive
        boundsBehavior: Flickable.StopAtBounds
        T.ScrollBar.horizontal: Scrollbar {}

        Column {
            id: rows
            width: root.cellWidth * root.columns
            bottomPadding: view.interactive ? Theme.Near : 0 // for the scroll bar

            Row {
                Repeater {
                    model: root.block.header

                    HealthLabel {
                        required property string modelData
                        required property int index

                        width: root.cellWidth
                        height: 24
                        horizontalAlignment: root.alignment(index)
                        text: modelData
                        size: Theme.Tiny
                        fontWeight: Font.DemiBold
                    }
                }
            }
            Repeater {
                model: root.block.parts

                Item {
                    id: row

                    required property var modelData

                    width: rows.width
                    height: 32

                    Rectangle { width: row.width; height: 1; color: HealthLook.dividerColor }
                    Repeater {
                        model: row.modelData.parts

                        Item {
                            id: cell

                            required property var modelData
                            required property int index

                            x: index * root.cellWidth
                            width: root.cellWidth - 2
                            height: row.height

                            StatusBadge { id: badge; y: 6; visible: block.isBadge || block.isChip; block: cell.modelData }
                            HealthValue {
                                anchors.fill: parent
                                visible: !badge.visible
                                horizontalAlignment: root.alignment(cell.index)
                                text: cell.modelData.value
                                tone: cell.modelData.tone
                                size: root.cellWidth < 80 ? Theme.Tiny : 13
                                fontSizeMode: Text.FixedSize
                            }
                        }
                    }
                }
            }
        }
    }
}
