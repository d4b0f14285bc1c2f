import QtQuick
import QtQuick.Layouts
import QtQuick.Templates as T
import Quorvan.Components
import Quorvan.Core
import Quorvan.Media

// An album's first picture, with its name and how much it holds.
T.AbstractButton {
    id: root

    required property mediaAlbum album
    required property int assetCount
    required property mediaAsset cover
    property bool isMarked: false

    text: album.name
    focusPolicy: Qt.NoFocus

    GalleryThumb { anchors.fill: parent; asset: root.cover; fadesIn: true }
    Rectangle {
        anchors.bottom: parent.bottom
        width: parent.width
        height: 50
        gradient: Gradient {
            GradientStop { position: 0; color: "transparent" }
            GradientStop { position: 1; color: MediaLook.foot }
        }

        RowLayout {
            anchors { left: parent.left; right: parent.right; bottom: parent.bottom; margins: Theme.Close }

            Icon { name: "folder"; size: 16; color: MediaLook.ink }
            Regular { Layout.fillWidth: true; text: root.text; color: MediaLook.ink; start: true; lines: 1 }
            Regular { text: root.assetCount; color: MediaLook.ink }
        }
    }
    CellMark { visible: root.isMarked }
}
