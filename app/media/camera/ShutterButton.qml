import QtQuick
import Quorvan.Components
import Quorvan.Media

// A disc in a ring; while a video is recorded, a red square, and the ring shows how much of the time is used.
SimpleContainer {
    id: root

    required property Shutter shutter

    implicitWidth: 92
    implicitHeight: 92
    opacity: shutter.ready || shutter.busy ? 1 : 0.4 // never disabled: it would lose the keyboard
    text: qsTr("takephoto")
    onPressed: shutter.press()
    onReleased: shutter.release()
    onCanceled: shutter.release()
    onClicked: shutter.click()
    background: Rectangle {
        radius: width / 2
        color: MediaLook.band

        FocusRing { shown: root.visualFocus; around: root.width / 2 }
    }

    SpinnerArc { anchors.centerIn: parent; width: 91; height: 91; share: 1; color: MediaLook.ink }
    SpinnerArc { anchors.centerIn: parent; width: 91; height: 91; share: root.shutter.recordProgress; color: MediaLook.recording }
    Rectangle {
        anchors { centerIn: parent; alignWhenCentered: false }
        width: root.shutter.isRecording ? 28 : 72
        height: width
        radius: root.shutter.isRecording ? 6 : 36
        color: root.shutter.isRecording ? MediaLook.recording : MediaLook.ink

        Behavior on width { NumberAnimation { duration: 200 } }
        Behavior on radius { NumberAnimation { duration: 200 } }
        Behavior on color { ColorAnimation { duration: 200 } }
    }
    SequentialAnimation {
        id: dip

        NumberAnimation { target: root; property: "scale"; to: 0.88; duration: 120; easing.type: Easing.OutQuad }
        NumberAnimation { target: root; property: "scale"; to: 1; duration: 120; easing.type: Easing.InQuad }
    }
    Connections { target: root.shutter; function onPhotographed() { dip.restart() } }
}
