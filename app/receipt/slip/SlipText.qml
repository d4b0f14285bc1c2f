import QtQuick
import Quorvan.Components

// Black on white in both themes, like the paper.
Regular {
    property bool bold
    property bool red

    fontFamily: "Courier Prime"
    fontWeight: bold ? Font.Bold : Font.Normal
    size: 13
    color: red ? "#D32F2F" : "#000000"
    verticalAlignment: Text.AlignTop
}
