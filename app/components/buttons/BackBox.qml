import QtQuick
import Quorvan.Core
import Quorvan.Components
import Quorvan.Dialogs

// The back arrow of wide windows. In a sheet it closes that.
IconButton {
    size: 30
    radius: 4
    color: Theme.primaryColor
    bordercolor: Theme.darkMode ? Theme.divider : color
    iconName: "arrow_back"
    iconSize: 20
    iconColor: Theme.textOn(color)
    text: qsTr("back")
    onClicked: if (Sheet.sheet) Sheet.close(); else BackStep.go()
}
