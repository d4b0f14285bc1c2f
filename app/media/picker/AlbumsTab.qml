pragma ComponentBehavior: Bound
import QtQuick
import Quorvan.Components
import Quorvan.Media
import Quorvan.Navigation

// The albums as tiles.
FocusScope {
    id: root

    property alias model: grid.model
    signal chosen(var album)

    function open(album) {
        DoubleClick.dropRest()
        chosen(album)
    }

    clip: true

    KeyedGrid {
        id: grid

        readonly property int gap: 4

        width: root.width + gap
        height: root.height
        columns: Responsive.isMobile ? 2 : Math.max(2, Math.min(6, Math.floor(width / 140))) // fewer in a pane
        cellWidth: Math.floor(width / columns)
        cellHeight: 200 + gap
        onEntered: root.open((currentItem as AlbumCard).album)

        delegate: AlbumCard {
            required property int index

            width: grid.cellWidth - grid.gap
            height: 200
            isMarked: grid.showsMark && GridView.isCurrentItem
            onClicked: { grid.currentIndex = index; root.open(album) }
        }
    }
}
