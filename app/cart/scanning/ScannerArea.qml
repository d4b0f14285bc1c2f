import QtQuick
import Quorvan.Cart
import Quorvan.Components
import Quorvan.Core
import Quorvan.Dialogs
import Quorvan.Scanner

// Where an editor shows its camera, or the button that has a camera scan. A hand scanner needs neither.
Rectangle {
    id: root

    required property BillScanner scanner

    function activate() {
        activation.activateScanner()
        if (!camera.lacksCamera) return
        activation.switchOff()
        Messages.replaceSnackBar(qsTr("cameranotactivated"))
    }

    implicitHeight: 150
    radius: 12
    color: "#1F2023"
    border.color: "#4D797C7B"
    Component.onCompleted: scanner.listenAt(root)

    ScannerActivation { id: activation; scanner: root.scanner }
    CodeScanner {
        id: camera
        preview: preview
        active: activation.scannerActive && root.visible
        onCaptured: code => activation.detect(code)
    }

    LivePicture {
        id: preview
        anchors { fill: parent; margins: 4 } // within the round corners
        visible: activation.scannerActive
        cover: true
        mirrored: camera.facesUser
    }
    Regular {
        anchors.centerIn: parent
        width: parent.width - 2 * Theme.Apart
        visible: camera.lacksCamera
        text: Texts.fill(qsTr("cameraerror"), {error: qsTr("nocamera")})
        size: Theme.Small
        color: "#FFFFFF"
    }
    IconButton {
        anchors { top: parent.top; right: parent.right; margins: 8 }
        visible: camera.hasTorch
        color: "#73000000"
        iconName: camera.torchOn ? "flash_on" : "flash_off"
        iconColor: "#FFFFFF"
        text: qsTr("torch")
        onClicked: camera.toggleTorch()
    }
    MyButton {
        anchors.centerIn: parent
        width: Math.max(170, implicitWidth)
        height: 38
        radius: height / 2
        visible: !activation.scannerActive
        text: qsTr("activatescanner")
        textsize: Theme.Body
        iconName: "photo_camera"
        isiconfirst: true
        focusPolicy: Qt.TabFocus // a click leaves the keyboard where it was
        onClicked: root.activate()
    }
}
