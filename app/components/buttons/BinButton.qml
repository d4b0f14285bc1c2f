import QtQuick
import Quorvan.Components
import Quorvan.Core

// Deletes the row that it stands in.
IconButton {
    size: 30
    color: Qt.alpha(Theme.muted, 0.14)
    borderWidth: 0
    iconName: "delete"
    iconSize: 17
    iconColor: Theme.danger
    text: qsTr("delete")
    onClicked: DoubleClick.dropRest()
}
