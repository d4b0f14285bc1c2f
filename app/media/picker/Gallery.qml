import QtQuick
import QtQuick.Layouts
import Quorvan.Core
import Quorvan.Media
import Quorvan.Navigation

// Picks pictures and videos from the media library. How it is opened and what it answers: see media_item.h.
// An album opens within this page, so that it is in the right place wherever the picker lies.
FocusScope {
    id: root

    property int galleryType: GalleryType.ForChat
    property bool isAddMore: false
    property var preselectedPaths: []

    property int tab: 0
    property string albumName // of the one that is open

    function openAlbum(album) {
        albumName = album.name
        albumView.setSource("AlbumView.qml", {galleryType: galleryType, controller: selection})
        const view = albumView.item as AlbumView
        view.show(album)
        view.forceActiveFocus()
    }

    function showTab(index) {
        if (index !== tab) selection.disableSelectMode()
        tab = index
        albumName = ""
        albumView.source = ""
        if (tab === 0) photos.forceActiveFocus()
        else albumsTab.forceActiveFocus()
    }

    function back() {
        if (selection.canSelect) selection.disableSelectMode()
        else if (albumName) showTab(tab)
        else ThisPage.close()
    }

    implicitHeight: Math.min(640, Window.height * 0.9)
    ThisPage.cancelButton: header.backButton
    Component.onCompleted: library.start()

    AlbumsNotifier {
        id: library
        galleryType: root.galleryType
        onListed: recent => photos.show(recent)
    }
    GalleryStateController {
        id: selection
        isAddMore: root.isAddMore
        preselectedPaths: root.preselectedPaths
    }
    Rectangle {
        anchors.fill: parent
        radius: ThisPage.page instanceof PanelPage ? 0 : 20
        color: Theme.page
    }
    ColumnLayout {
        anchors.fill: parent
        spacing: 0

        PickerHeader {
            id: header
            Layout.fillWidth: true
            galleryType: root.galleryType
            controller: selection
            albumName: root.albumName
            tab: root.tab
            onTabChosen: index => root.showTab(index)
            onBack: root.back()
        }
        LimitedAccessBanner {
            Layout.fillWidth: true
            visible: library.isLimited
            onManage: library.openSettings()
        }
        Item {
            id: body

            readonly property bool hasAlbums: !library.isDenied && library.albums.count > 0

            Layout.fillWidth: true
            Layout.fillHeight: true

            AlbumView {
                id: photos
                anchors.fill: parent
                visible: body.hasAlbums && root.tab === 0
                focus: true
                galleryType: root.galleryType
                controller: selection
                preselects: true
            }
            AlbumsTab {
                id: albumsTab
                anchors.fill: parent
                visible: body.hasAlbums && root.tab === 1 && !root.albumName
                model: root.tab === 1 ? library.albums : null
                onChosen: album => root.openAlbum(album)
            }
            Loader {
                id: albumView
                anchors.fill: parent
                visible: body.hasAlbums
            }
            NoMedia {
                anchors.fill: parent
                visible: !body.hasAlbums && !library.isDenied
                isLoading: library.isLoading
                hasFailed: library.hasFailed
            }
            AccessRequired {
                anchors.centerIn: parent
                width: parent.width - 2 * Theme.Far
                visible: library.isDenied
                onOpenSettings: library.openSettings()
            }
        }
        SelectionBar { controller: selection }
    }
}
