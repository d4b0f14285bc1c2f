import QtQuick
import Quorvan.Components
import Quorvan.Core
import Quorvan.Dialogs
import Quorvan.Media
import Quorvan.Navigation

// Takes one photo or video. Its answer is a MediaItem.
FocusScope {
    id: root

    readonly property bool isFramed: Sheet.sheet !== null && !Responsive.isMobile // within the sheet's round corners
    property bool drawn: false // before the page is seen, a camera would only hold it up

    implicitHeight: Responsive.isMobile ? Window.height : Window.height * 0.9

    Connections {
        target: root.Window.window
        enabled: !root.drawn
        function onFrameSwapped() { root.drawn = true }
    }
    CameraScreenState { id: camera; preview: viewfinder; active: root.drawn && root.Window.active }

    Rectangle {
        anchors { fill: parent; margins: root.isFramed ? Theme.Near : 0 }
        color: MediaLook.ground

        Viewfinder { id: viewfinder; anchors.fill: parent; lens: camera.lens }
        Loading {
            anchors.centerIn: parent
            visible: camera.shutter.isFinishing || (camera.active && !viewfinder.filming && camera.problem === "")
            color: MediaLook.ink
        }
        Column {
            anchors.centerIn: parent
            width: parent.width - 2 * Theme.Far
            spacing: Theme.Near
            visible: camera.problem !== "" && !viewfinder.filming

            Icon { anchors.horizontalCenter: parent.horizontalCenter; name: "videocam_off"; size: 48; color: MediaLook.faintInk }
            Regular { width: parent.width; text: camera.problem; color: MediaLook.ink }
        }
        Item {
            anchors { horizontalCenter: parent.horizontalCenter; top: parent.top; topMargin: 56 }
            width: parent.width * 0.9
            height: back.height

            TopBarButton { id: back; iconName: "arrow_back"; text: qsTr("back"); onClicked: BackStep.go(ThisPage.page) }
            RecordingTimer { anchors.centerIn: parent; visible: camera.shutter.isRecording; time: camera.shutter.recordTime }
            TopBarButton {
                anchors.right: parent.right
                visible: camera.lens.hasTorch
                iconName: camera.lens.flashOn ? "flash_on" : "flash_off"
                text: qsTr("torch")
                onClicked: camera.lens.toggleFlash()
            }
        }
        CaptureBar { anchors { left: parent.left; right: parent.right; bottom: parent.bottom } camera: camera }
    }
}
