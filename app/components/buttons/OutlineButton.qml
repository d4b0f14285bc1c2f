import Quorvan.Components
import Quorvan.Core

// For what is chosen less often than the filled button beside it.
MyButton {
    color: "transparent"
    bordercolor: Theme.line
    textColor: Theme.text
}
