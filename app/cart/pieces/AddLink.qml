import QtQuick
import Quorvan.Components
import Quorvan.Core

// Beside the heading of a bill's lines: leads to more of them.
MyButton {
    implicitHeight: 30
    leftPadding: Theme.Close
    rightPadding: Theme.Close
    color: "transparent"
    textColor: Theme.accent
    textsize: Theme.Body
}
