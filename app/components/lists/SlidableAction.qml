import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core

// What a Slidable can do. Once done, the row closes.
IconButton {
    Layout.fillWidth: true
    Layout.fillHeight: true
    radius: 0
    color: Theme.primaryColor
    iconColor: Theme.textOn(color)
    onClicked: OpenSlidable.row = null
}
