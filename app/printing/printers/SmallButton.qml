import QtQuick
import Quorvan.Components
import Quorvan.Core

// A word to press at the end of a row.
MyButton {
    implicitHeight: 36
    textsize: Theme.Body
    fontWeight: Font.DemiBold
    color: "transparent"
    textColor: Theme.accent
}
