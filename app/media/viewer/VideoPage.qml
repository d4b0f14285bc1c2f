import QtQuick
import Quorvan.Components
import Quorvan.Media

// One video of the viewer.
Item {
    id: root

    property alias file: video.file
    required property bool inSight
    property bool showControls: true

    onInSightChanged: if (!inSight) video.playing = false

    VideoPicture {
        id: video
        anchors.centerIn: parent
        width: Math.min(root.width, root.height)
        height: width
        onPlayingChanged: if (!playing) root.showControls = true
    }
    TapHandler { onTapped: root.showControls = !root.showControls }
    VideoControls {
        anchors.fill: parent
        visible: video.initialized
        video: video
        shown: root.showControls
        onToggled: root.showControls = !video.playing
    }
    Loading { anchors.centerIn: parent; visible: video.file !== "" && !video.initialized && !video.broken; color: MediaLook.ink }
    BrokenSign { visible: video.broken }
}
