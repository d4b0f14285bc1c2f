import QtQuick
import Quorvan.Components
import Quorvan.Core

// Adds a row above itself.
MyButton {
    implicitHeight: 36
    leftPadding: Theme.Tight
    rightPadding: Theme.Close
    color: Theme.page
    borderWidth: 0
    iconName: "add"
    isiconfirst: true
    textColor: Theme.accent
    textsize: Theme.Body
    onClicked: DoubleClick.dropRest()
}
