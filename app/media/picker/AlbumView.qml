pragma ComponentBehavior: Bound
import QtQuick
import Quorvan.Components
import Quorvan.Media

// The grid of one album.
FocusScope {
    id: root

    required property int galleryType
    required property GalleryStateController controller
    property bool preselects: false

    function show(album) { pages.loadAssets(album, galleryType) }

    clip: true

    AlbumAssetsNotifier {
        id: pages
        onFirstBatchCame: if (root.preselects) root.controller.applyPreselection(pages)
    }
    DragSelection { id: cells; paging: pages; selection: root.controller; gridWidth: root.width }
    Rectangle { anchors.fill: parent; color: MediaLook.grid }
    KeyedGrid {
        id: grid

        function loadNearEnd() {
            if (contentY - originY + height >= Math.ceil(count / columns) * cellHeight - 1000) pages.loadMore()
        }

        width: root.width + cells.gap
        height: root.height
        columns: cells.columns
        cellWidth: cells.step
        cellHeight: cells.step
        cacheBuffer: 1200
        bottomMargin: pages.hasMore && count % columns === 0 ? cellHeight : 0
        model: root.width > 0 ? pages.assets : null // cells without a size would all be in sight
        onContentYChanged: afterLayout.start()
        onCountChanged: afterLayout.start()
        onEntered: cells.tapCell(currentIndex)

        delegate: AssetCell {
            width: cells.step - cells.gap
            height: width
            controller: root.controller
            isMarked: grid.showsMark && GridView.isCurrentItem
        }

        Loading { // in the cell after the last
            parent: grid.contentItem
            x: (grid.count % grid.columns + 0.5) * cells.step - size / 2
            y: grid.originY + (Math.floor(grid.count / grid.columns) + 0.5) * cells.step - size / 2
            size: 22
            visible: pages.hasMore && grid.count > 0 && grid.atYEnd
        }
        Timer { id: afterLayout; interval: 0; onTriggered: grid.loadNearEnd() }
        SelectingArea {
            parent: grid.contentItem
            y: grid.originY
            width: root.width
            height: grid.contentHeight
            dragSelection: cells
            allowsSelecting: root.galleryType !== GalleryType.ForReels
            onTapped: index => {
                grid.isKeyed = false
                grid.currentIndex = index
                cells.tapCell(index)
            }
        }
    }
    NoMedia {
        anchors.fill: parent
        visible: pages.assets.count === 0
        isLoading: pages.isLoading
        hasFailed: pages.hasFailed
    }
}
