import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core

// The row above a page's title while a voice note is heard.
Rectangle {
    id: root

    property bool isPlaying: VoiceNote.isPlaying
    property int position: VoiceNote.playbackPosition
    property int duration: VoiceNote.playbackDuration

    implicitHeight: 56
    color: Theme.divider

    RowLayout {
        anchors.fill: parent
        anchors.leftMargin: Theme.Apart
        anchors.rightMargin: Theme.Apart
        spacing: Theme.Close

        IconButton {
            iconName: root.isPlaying ? "pause" : "play_arrow"
            iconColor: Theme.textOn(root.color)
            text: root.isPlaying ? qsTr("pause") : qsTr("play")
            onClicked: VoiceNote.playPause(true)
        }
        Rectangle {
            Layout.fillWidth: true
            implicitHeight: 3
            opacity: root.isPlaying && root.duration > 0 ? 1 : 0
            color: Qt.alpha(Theme.textOn(root.color), 0.2)

            Rectangle {
                width: parent.width * Math.min(1, root.position / Math.max(1, root.duration))
                height: parent.height
                color: Theme.primaryColor
            }
        }
        IconButton {
            objectName: "closeVoiceNote"
            iconName: "close"
            iconColor: Theme.textOn(root.color)
            text: qsTr("close")
            onClicked: VoiceNote.playPause(false)
        }
    }
}
