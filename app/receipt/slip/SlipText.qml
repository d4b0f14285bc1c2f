import QtQuick
import Quorvan.Components
import Quorvan.Core

// Black on white in both themes, like the paper.
Regular {
    property bool bold
    property bool red

    fontFamily: "Courier Prime"
    fontWeight: bold ? Font.Bold : Font.Normal
    size: 13
    color: red ? Theme.alert : Theme.ink
    verticalAlignment: Text.AlignTop
}
