import QtQuick
import Quorvan.Components
import Quorvan.Core
import Quorvan.Media

// One picture or video of the grid, with its place in the selection.
Item {
    id: root

    required property mediaAsset asset
    required property GalleryStateController controller
    property bool isMarked: false

    readonly property int position: Array.from(controller.selectedIds).indexOf(asset.assetId) + 1 // 0: not selected
    readonly property bool isBlocked: controller.isFull && position === 0

    Accessible.role: Accessible.Cell
    Accessible.name: asset.title
    Accessible.selected: position > 0

    GalleryThumb { anchors.fill: parent; asset: root.asset; showTypeIcon: true; opacity: root.isBlocked ? 0.4 : 1 }
    Icon {
        anchors { top: parent.top; right: parent.right; margins: 6 }
        visible: root.isBlocked
        name: "block"
        size: 18
        color: MediaLook.ink
    }
    Rectangle {
        anchors.fill: parent
        visible: root.position > 0
        color: MediaLook.veil

        Rectangle {
            anchors { top: parent.top; right: parent.right; margins: 6 }
            width: 24
            height: 24
            radius: 12
            color: Theme.primaryColor
            border.color: MediaLook.ink

            Semibold { anchors.centerIn: parent; text: root.position; size: Theme.Small; color: Theme.textOn(Theme.primaryColor) }
        }
    }
    CellMark { visible: root.isMarked }
}
