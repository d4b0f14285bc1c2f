import QtQuick
import Quorvan.Components
import Quorvan.Core

// Takes a picture away.
IconButton {
    size: 24
    color: Theme.danger
    iconName: "close"
    iconSize: 16
    iconColor: Theme.textOn(color)
    text: qsTr("remove")
    onClicked: DoubleClick.dropRest()
}
