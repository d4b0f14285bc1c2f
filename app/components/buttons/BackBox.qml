import QtQuick
import Quorvan.Core
import Quorvan.Components
import Quorvan.Navigation

// The back arrow of wide windows. It closes the page or sheet that it lies in.
IconButton {
    size: 30
    radius: 4
    color: Theme.primaryColor
    bordercolor: Theme.darkMode ? Theme.divider : color
    iconName: "arrow_back"
    iconSize: 20
    iconColor: Theme.textOn(color)
    text: qsTr("back")
    onClicked: BackStep.go(ThisPage.page)
}
