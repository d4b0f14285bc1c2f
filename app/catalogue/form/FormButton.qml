import QtQuick
import Quorvan.Components
import Quorvan.Core

// Adds something to a form.
OutlineButton {
    implicitHeight: 38
    textColor: Theme.accent
    textsize: Theme.Body
    iconName: "add"
    isiconfirst: true
}
