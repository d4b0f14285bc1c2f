import QtQuick
import Quorvan.Core
import Quorvan.Components

// A search result with the part that was searched for. It wraps: such a text can't end in an ellipsis.
Regular {
    property string label
    property string query

    textFormat: Text.RichText
    text: Markup.highlighted(label, query, Theme.accent)
    start: true
}
