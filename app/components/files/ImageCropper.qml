import QtQuick
import Quorvan.Components
import Quorvan.Core

// Lets the user cut a picture. Its answer is the new file.
DarkSheet {
    id: root

    required property url image
    property int quality: 95

    title: qsTr("crop")
    ready: picture.status === Image.Ready
    onAccepted: ThisPage.close(ImageCrop.save(image, frame.part, quality))

    Image {
        id: picture
        anchors.fill: parent
        source: root.image
        sourceSize { width: 1600; height: 1600 }
        asynchronous: true
        autoTransform: true
        fillMode: Image.PreserveAspectFit
        onStatusChanged: if (status === Image.Error) root.ThisPage.close()

        CropFrame {
            id: frame
            anchors.centerIn: parent
            width: parent.paintedWidth
            height: parent.paintedHeight
        }
    }
}
