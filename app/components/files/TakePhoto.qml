import QtQuick
import Quorvan.Components
import Quorvan.Core
import Quorvan.Dialogs

// Takes a photo with the camera of this computer. Its answer is the photo's file.
DarkSheet {
    title: qsTr("camera")
    next: qsTr("takephoto")
    ready: camera.filming
    onAccepted: ThisPage.close(camera.take())

    PhotoCamera {
        id: camera
        anchors.fill: parent
        Component.onCompleted: filmWithDefault()
        onFailed: {
            Messages.showWarning(qsTr("nocamera"))
            ThisPage.close()
        }

        Loading {
            anchors.centerIn: parent
            visible: !camera.filming
            color: Theme.stageText
        }
    }
}
