import QtQuick
import Quorvan.Core
import Quorvan.Components

// A search result with the part that was searched for. With `lines: 1` it needs a width from outside.
Regular {
    id: root

    property string label
    property string query

    textFormat: Text.RichText
    text: Markup.highlighted(lines === 1 ? fitting.elidedText : label, query, Theme.accent)
    start: true

    // A marked text gets no ellipsis by itself, and its mark is bold.
    TextMetrics {
        id: fitting
        text: root.label
        font.family: root.fontFamily
        font.pixelSize: root.size
        font.weight: root.query ? Font.Bold : root.fontWeight
        elide: Text.ElideRight
        elideWidth: root.width
    }
}
