import QtQuick
import Quorvan.Components
import Quorvan.Core

// Adds something to a form.
MyButton {
    implicitHeight: 38
    color: "transparent"
    bordercolor: Theme.line
    textColor: Theme.accent
    textsize: Theme.Body
    iconName: "add"
    isiconfirst: true
}
