import QtQuick
import Quorvan.Components
import Quorvan.Core
import Quorvan.Media

// An asset's thumbnail on the ground that keeps its place, or the sign that it has none.
Rectangle {
    id: root

    required property mediaAsset asset
    property alias size: picture.pixels
    property bool showTypeIcon: false
    property bool fadesIn: false

    color: MediaLook.emptyCell

    ThumbPicture {
        id: picture
        anchors.fill: parent
        asset: root.asset
        cover: true
        opacity: isShown ? 1 : 0

        Behavior on opacity { enabled: root.fadesIn; NumberAnimation { duration: 300 } }
    }
    Icon {
        anchors.centerIn: parent
        visible: picture.isBroken
        name: "broken_image"
        size: Math.min(48, root.width / 2)
        color: Theme.muted
    }
    Icon {
        anchors { right: parent.right; bottom: parent.bottom; margins: Theme.Tight }
        visible: root.showTypeIcon && picture.isShown
        name: root.asset.isVideo ? "videocam" : "image"
        size: 16
        color: MediaLook.ink
        style: Text.Outline // pictures can be as white as it is
        styleColor: MediaLook.shade
    }
}
