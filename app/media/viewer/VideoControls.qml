import QtQuick
import QtQuick.Layouts
import QtQuick.Templates as T
import Quorvan.Components
import Quorvan.Core
import Quorvan.Media

// Play and pause, the sound, and where the video is. Faded out, they can still be pressed.
Item {
    id: root

    required property VideoPicture video
    property bool shown: true
    signal toggled

    opacity: shown || toggle.visualFocus || sound.visualFocus || progress.visualFocus ? 1 : 0
    Behavior on opacity { NumberAnimation { duration: 200 } }

    IconButton {
        id: toggle
        anchors.centerIn: parent
        size: 64
        color: MediaLook.shade
        iconName: root.video.playing ? "pause" : "play_arrow"
        iconSize: 40
        iconColor: MediaLook.ink
        text: root.video.playing ? qsTr("pause") : qsTr("play")
        onClicked: {
            root.video.playing = !root.video.playing
            root.toggled()
        }
    }
    IconButton {
        id: sound
        anchors { top: parent.top; right: parent.right; margins: Theme.Near }
        color: MediaLook.shade
        iconName: root.video.muted ? "volume_off" : "volume_up"
        iconColor: MediaLook.ink
        text: root.video.muted ? qsTr("unmute") : qsTr("mute")
        onClicked: root.video.muted = !root.video.muted
    }
    Rectangle {
        anchors { left: parent.left; right: parent.right; bottom: parent.bottom }
        height: times.height + Theme.Far
        gradient: Gradient {
            GradientStop { position: 0; color: "transparent" }
            GradientStop { position: 1; color: MediaLook.foot }
        }
    }
    GridLayout {
        id: times
        anchors { left: parent.left; right: parent.right; bottom: parent.bottom; margins: Theme.Apart; bottomMargin: Theme.Tight }
        columns: 2
        rowSpacing: 0

        Regular { text: root.video.durationText(root.video.elapsed); size: Theme.Small; color: MediaLook.ink }
        Regular { Layout.alignment: Qt.AlignRight; text: root.video.durationText(root.video.duration); size: Theme.Small; color: MediaLook.ink }
        T.Slider {
            id: progress
            Layout.columnSpan: 2
            Layout.fillWidth: true
            implicitHeight: 28
            to: root.video.duration
            Accessible.name: qsTr("videoposition")
            onMoved: root.video.elapsed = value
            Keys.onLeftPressed: root.video.elapsed = Math.max(0, value - to / 10)
            Keys.onRightPressed: root.video.elapsed = Math.min(to, value + to / 10)
            background: Rectangle {
                y: (progress.height - height) / 2
                height: 4
                radius: 2
                color: MediaLook.line

                Rectangle { width: progress.position * parent.width; height: 4; radius: 2; color: MediaLook.ink }
            }
            handle: Rectangle {
                x: progress.position * (progress.width - width)
                y: (progress.height - height) / 2
                width: 14
                height: 14
                radius: 7

                FocusRing { shown: progress.visualFocus; around: 7 }
            }

            Binding on value { when: !progress.pressed; value: root.video.elapsed; restoreMode: Binding.RestoreNone }
        }
    }
}
