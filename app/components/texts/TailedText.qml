import QtQuick
import Quorvan.Core
import Quorvan.Components

// A text followed, in the same paragraph, by a bold one: "Paid to: " and the name.
Regular {
    property string lead
    property string boldText
    property color boldColor: Theme.text

    textFormat: Text.StyledText
    text: Markup.withBoldTail(lead, boldText, boldColor)
}
