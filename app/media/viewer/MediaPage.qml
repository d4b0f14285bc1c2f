import QtQuick
import Quorvan.Media

// The page of an entry, by its kind. A picture is held while it is near, a player only while it is current.
Item {
    id: root

    required property MediaEntry entry
    required property bool isCurrent
    required property bool isNear
    required property bool inSight
    required property PictureEditor editor

    ImagePage {
        id: image
        anchors.fill: parent
        visible: !root.entry.isVideo
        address: root.isNear && !root.entry.isVideo ? root.entry.address : ""
        isCurrent: root.isCurrent

        EditLayer {
            anchors.fill: parent
            enabled: root.isCurrent
            edits: root.entry.edits
            editor: root.editor
            zoom: image.zoom
        }
    }
    VideoPage {
        anchors.fill: parent
        visible: root.entry.isVideo
        file: root.isCurrent && root.entry.isVideo ? root.entry.file : ""
        inSight: root.inSight
    }
}
