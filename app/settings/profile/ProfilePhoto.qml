import QtQuick
import Quorvan.Components
import Quorvan.Core

// The round photo, which opens large, and the badge that changes it.
Item {
    id: root

    required property string image // on the server
    required property string file  // just picked
    signal edit

    implicitWidth: 100
    implicitHeight: 100

    RoundedConatiner {
        size: 100
        text: qsTr("viewphoto")
        enabled: root.file !== "" || root.image !== ""
        opacity: 1
        onClicked: {
            if (root.file) AppRoutes.gotoPictureView(false, [], [root.file])
            else AppRoutes.gotoPictureView(true, [], [], [root.image])
        }

        Roundedimage { size: 100; image: root.image; file: root.file; fallbackIcon: "person" }
    }
    IconButton {
        anchors { right: parent.right; bottom: parent.bottom }
        size: 30
        text: qsTr("changephoto")
        color: Theme.primaryColor
        bordercolor: Theme.darkMode ? Theme.line : Theme.page
        iconName: "edit"
        iconSize: 16
        iconColor: Theme.textOn(color)
        onClicked: root.edit()
    }
}
