import QtQuick
import Quorvan.Components
import Quorvan.Media

// The foot of the camera screen: the shutter and how it is worked, between the gallery and the other camera.
Rectangle {
    id: root

    required property CameraScreenState camera
    readonly property Shutter shutter: camera.shutter
    readonly property real reach: Math.min(width * 0.29, 140) // from the shutter to its neighbours

    implicitHeight: 230
    gradient: Gradient {
        GradientStop { position: 0; color: "transparent" }
        GradientStop { position: 0.3; color: MediaLook.veil }
        GradientStop { position: 1; color: MediaLook.foot }
    }

    Regular {
        anchors { left: parent.left; right: parent.right; bottom: button.top; bottomMargin: 20 }
        visible: root.shutter.ready || root.shutter.isRecording
        text: root.shutter.isRecording ? qsTr("releasetostop") : root.shutter.canRecord ? qsTr("taporhold") : qsTr("tapforphoto")
        size: 13
        color: MediaLook.hint
    }
    GalleryThumbButton {
        anchors { centerIn: button; horizontalCenterOffset: -root.reach }
        enabled: !root.shutter.busy
        onClicked: root.camera.gotoGallery()
    }
    ShutterButton {
        id: button
        anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom; bottomMargin: 50 }
        focus: true
        shutter: root.shutter
    }
    CircleIconButton {
        anchors { centerIn: button; horizontalCenterOffset: root.reach }
        visible: root.camera.canToggleCamera
        enabled: !root.shutter.busy
        iconName: "flip_camera_ios"
        text: qsTr("switchcamera")
        onClicked: root.camera.toggleCamera()
    }
}
