import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core
import Quorvan.Media

// Lies over the foot of the viewer while media are gathered: their thumbnails, and the caption of the one shown.
Rectangle {
    id: root

    required property PictureViewState viewer
    signal sendClicked

    implicitHeight: strip.height + field.height + Theme.Close
    color: MediaLook.shade

    ThumbStrip { id: strip; width: parent.width; viewer: root.viewer }
    ChatField {
        id: field
        anchors { left: parent.left; right: parent.right; bottom: parent.bottom; margins: Theme.Close }
        text: root.viewer.current?.caption ?? ""
        onTextChanged: if (root.viewer.current) root.viewer.current.caption = text
        leading: IconButton {
            Layout.margins: -10
            iconName: root.viewer.mediaSource === MediaSource.Camera ? "photo_camera" : "photo_library"
            iconColor: MediaLook.mutedInk
            text: qsTr("addmoremedia")
            onClicked: root.viewer.addMore()
        }
        trailing: IconButton {
            Layout.rightMargin: -Theme.Close
            size: 36
            color: Theme.primaryColor
            bordercolor: MediaLook.line
            iconName: "send"
            iconSize: 20
            iconColor: Theme.textOn(Theme.primaryColor)
            text: qsTr("sendmedia")
            onClicked: {
                DoubleClick.dropRest()
                root.sendClicked()
            }
        }
    }
}
