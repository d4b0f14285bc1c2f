import QtQuick
import Quorvan.Components
import Quorvan.Core
import Quorvan.Dialogs

// Lets the user cut a picture. Its answer is the new file; a failure is told here, and answers nothing.
DarkSheet {
    id: root

    required property url image
    property int quality: 95

    function giveUp() {
        Messages.showWarning(crop.failure(image))
        ThisPage.close()
    }

    title: qsTr("crop")
    ready: picture.status === Image.Ready && !crop.cutting
    onAccepted: crop.start(image, frame.part, quality)
    Component.onCompleted: crop.open(image)

    ImageCrop {
        id: crop
        onOpened: picture.source = root.image
        onCut: file => root.ThisPage.close(file)
        onFailed: root.giveUp()
    }
    Image {
        id: picture
        anchors.fill: parent
        sourceSize { width: 1600; height: 1600 }
        asynchronous: true
        cache: false // what is cut is the file as it is now
        autoTransform: true
        fillMode: Image.PreserveAspectFit
        onStatusChanged: if (status === Image.Error) root.giveUp()

        CropFrame {
            id: frame
            anchors.centerIn: parent
            width: parent.paintedWidth
            height: parent.paintedHeight
            visible: picture.status === Image.Ready
            enabled: !crop.cutting
        }
    }
    Loading { anchors.centerIn: parent; visible: !root.ready; color: Theme.stageText }
}
