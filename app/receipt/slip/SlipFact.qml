import QtQuick
import Quorvan.Receipt

// A label on the left, and its value on the right.
Item {
    id: root

    required property slipRow row

    implicitHeight: Math.max(label.y + label.height, value.y + value.height) + 3

    SlipText {
        id: label
        y: 3 + Math.max(0, value.baselineOffset - baselineOffset)
        text: root.row.text
        size: root.row.size
        bold: root.row.bold
        red: root.row.red
    }
    SlipText {
        id: value
        x: label.width + 12
        y: 3
        width: parent.width - x
        horizontalAlignment: Text.AlignRight
        text: root.row.cells[0]
        size: root.row.size
        bold: root.row.boldEnd
        red: root.row.red
    }
}
