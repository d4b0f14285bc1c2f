import Quorvan.Components
import Quorvan.Core

// A bin as high as the field beside it.
BinButton {
    size: Theme.FieldHeight
    radius: Theme.FieldRadius
    color: Theme.page
    borderWidth: 1
    bordercolor: Theme.line
    iconSize: 20
}
