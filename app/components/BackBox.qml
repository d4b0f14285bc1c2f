import QtQuick
import Quorvan.Core
import Quorvan.Components

// The back arrow of wide windows.
IconButton {
    size: 30
    radius: 4
    color: Theme.primaryColor
    bordercolor: Theme.darkMode ? Theme.divider : color
    iconName: "arrow_back"
    iconSize: 20
    iconColor: Theme.textOn(color)
    text: qsTr("back")
    onClicked: BackStep.go()
}
