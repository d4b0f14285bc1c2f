import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core
import Quorvan.Dialogs
import Quorvan.Navigation

// Lets the user cut a picture. Its answer is the new file.
FocusScope {
    id: root

    required property url image
    property int quality: 95

    implicitHeight: Responsive.isMobile ? Window.height : Math.min(Window.height * 0.9, 560)
    Keys.onEscapePressed: Sheet.close()

    Rectangle {
        anchors.fill: parent
        radius: Responsive.isMobile ? 0 : 20
        color: "#000000"
    }
    ColumnLayout {
        anchors { fill: parent; margins: Theme.Apart }
        spacing: Theme.Apart

        Regular { Layout.fillWidth: true; text: qsTr("crop"); size: Theme.Title; color: "#FFFFFF" }
        Image {
            id: picture
            Layout.fillWidth: true
            Layout.fillHeight: true
            source: root.image
            sourceSize { width: 1600; height: 1600 }
            asynchronous: true
            autoTransform: true
            fillMode: Image.PreserveAspectFit
            onStatusChanged: if (status === Image.Error) Sheet.close()

            CropFrame {
                id: frame
                anchors.centerIn: parent
                width: parent.paintedWidth
                height: parent.paintedHeight
            }
        }
        RowLayout {
            spacing: Theme.Near
            MyButton {
                Layout.fillWidth: true
                Layout.preferredWidth: 1
                text: qsTr("cancel")
                color: "#000000"
                bordercolor: "#676767"
                onClicked: Sheet.close()
            }
            MyButton {
                Layout.fillWidth: true
                Layout.preferredWidth: 1
                focus: true
                text: qsTr("done")
                color: "#FFFFFF"
                onClicked: Sheet.close(ImageCrop.save(root.image, frame.part, root.quality))
            }
        }
    }
}
