pragma ComponentBehavior: Bound
import QtQuick
import Quorvan.Core
import Quorvan.Receipt

// A row of a table. No figure is ever cut or broken: where they leave no room for the text they stand below it,
// and where they are wider than the receipt they shrink.
Item {
    id: root

    required property slipRow row

    readonly property real room: width - figures.width
    readonly property bool stacked: room < 80
    readonly property real line: Math.max(15, label.baselineOffset + 3) // Hindi stands taller

    implicitHeight: Math.max(words.y + words.height, figures.y + figures.height) + 3

    Column {
        id: words
        y: 3 + root.line - 3 - label.baselineOffset
        width: root.stacked ? root.width : root.room
        spacing: 2

        SlipText { id: label; width: parent.width; text: root.row.text; size: root.row.size; bold: root.row.bold; start: true }
        SlipText { width: parent.width; visible: text !== ""; text: root.row.detail; size: 11; color: Qt.alpha(Theme.ink, 0.67); start: true }
    }
    Row {
        id: figures
        x: root.room
        y: root.stacked ? words.y + words.height + 2 : 3
        height: root.line
        scale: Math.min(1, root.width / width)
        transformOrigin: Item.Right

        Repeater {
            model: root.row.cells.length

            SlipText {
                required property int index

                y: root.line - 3 - baselineOffset
                width: root.row.columns[index]
                horizontalAlignment: Text.AlignRight
                wrapMode: Text.NoWrap
                text: root.row.cells[index]
                bold: root.row.boldEnd && (root.row.bold || index === root.row.cells.length - 1)
            }
        }
    }
}
