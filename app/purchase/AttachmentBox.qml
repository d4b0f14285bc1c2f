import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core
import Quorvan.Purchase

// Pressed to attach a file, which it then shows.
DotedContainer {
    id: root

    required property Attachment attachment
    readonly property bool isAttached: attachment.text !== ""

    implicitHeight: isAttached ? 156 : 96
    iconName: "photo_camera"
    iconSize: 28
    title: qsTr("attachhint")
    Accessible.name: isAttached ? attachment.name : title
    onClicked: attachment.pick()

    child: ColumnLayout {
        anchors { fill: parent; margins: 10 }
        visible: root.isAttached
        spacing: 2

        Rectangle {
            Layout.fillWidth: true
            implicitHeight: 90
            radius: Theme.Close
            color: Qt.alpha(Theme.muted, 0.12)

            Icon {
                objectName: "fileTile"
                anchors.centerIn: parent
                visible: picture.status === Image.Null || picture.status === Image.Error
                name: "insert_drive_file"
                size: 40
                color: Theme.accent
            }
            Picture {
                id: picture
                anchors.fill: parent
                file: root.attachment.isImagePath ? root.attachment.text : ""
                radius: parent.radius
                fallbackIcon: ""
            }
        }
        Regular {
            Layout.fillWidth: true
            text: root.attachment.fileTypeLabel
            size: Theme.Small
            fontWeight: 600
            color: Theme.accent
            lines: 1
        }
        Regular { Layout.fillWidth: true; text: root.attachment.name; size: Theme.Small; lines: 1 }
    }

    IconButton {
        anchors { top: parent.top; right: parent.right; margins: Theme.Tight }
        visible: root.isAttached
        size: 26
        color: Theme.text
        bordercolor: Theme.page
        iconName: "close"
        iconSize: 16
        iconColor: Theme.page
        text: qsTr("removeattachment")
        onClicked: {
            DoubleClick.dropRest()
            root.forceActiveFocus()
            root.attachment.text = ""
        }
    }
}
