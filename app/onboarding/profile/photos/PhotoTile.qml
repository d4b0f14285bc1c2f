import QtQuick
import Quorvan.Components
import Quorvan.Core
import Quorvan.Onboarding

// A small photo or video, with the cross that takes it away.
Item {
    id: root

    property string image // on the server
    property string file
    readonly property bool isVideo: /\.(mp4|mov|avi)$/i.test(file)
    signal removed
    signal reached // by the keyboard

    width: 110
    height: width

    Picture {
        id: picture
        anchors.fill: parent
        image: root.image
        file: root.isVideo ? "" : root.file
        radius: Theme.BoxRadius
        fallbackIcon: root.isVideo ? "videocam" : "broken_image"
        onStatusChanged: if (status === Image.Error && image) console.debug("Image Load Failed: " + image)
    }
    Loading { anchors.centerIn: parent; visible: picture.status === Image.Loading; size: 24 }
    Icon {
        anchors.centerIn: parent
        anchors.horizontalCenterOffset: -4 // on the camera's body
        visible: root.isVideo
        name: "play_arrow"
        color: Theme.page
    }
    RemoveCross {
        anchors { top: parent.top; right: parent.right; margins: Theme.Tight }
        onClicked: root.removed()
        onActiveFocusChanged: if (activeFocus) root.reached()
    }
}
