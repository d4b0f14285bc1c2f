import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core
import Quorvan.Media

// The picker's top row: the way back, the tabs or a title, and the switch to select mode.
Rectangle {
    id: root

    required property int galleryType
    required property GalleryStateController controller
    required property int tab
    required property string albumName // of the one that is open
    readonly property alias backButton: backButton
    signal tabChosen(int tab)
    signal back

    readonly property bool inAlbum: albumName !== ""
    readonly property bool isForReels: galleryType === GalleryType.ForReels
    readonly property bool hasTabs: !inAlbum && !isForReels
    readonly property color ink: inAlbum ? Theme.textOn(color) : Theme.text
    readonly property string title: {
        if (!inAlbum) return qsTr("selectvideo")
        if (!controller.canSelect) return albumName
        const count = controller.selectedAssets.count
        return count ? Texts.fill(qsTr("countselected"), {count: count, limit: controller.limit}) : qsTr("taptoselect")
    }

    implicitHeight: 52
    color: inAlbum ? Theme.primaryColor : "transparent"

    IconButton {
        id: backButton
        anchors { left: parent.left; verticalCenter: parent.verticalCenter; margins: Theme.Close }
        text: root.hasTabs ? qsTr("close") : qsTr("back")
        iconName: root.hasTabs ? "close" : "arrow_back"
        iconColor: root.ink
        onClicked: { DoubleClick.dropRest(); root.back() }
    }
    RowLayout {
        anchors.centerIn: parent
        visible: root.hasTabs

        PillTab { text: qsTr("photos"); isCurrent: root.tab === 0; onClicked: root.tabChosen(0) }
        PillTab { text: qsTr("albums"); isCurrent: root.tab === 1; onClicked: root.tabChosen(1) }
    }
    Semibold {
        anchors { left: backButton.right; right: toggle.left; verticalCenter: parent.verticalCenter; margins: Theme.Close }
        visible: !root.hasTabs
        text: root.title
        color: root.ink
        size: Theme.Title
        start: true
        lines: 1
    }
    IconButton {
        id: toggle
        anchors { right: parent.right; verticalCenter: parent.verticalCenter; margins: Theme.Close }
        visible: !root.controller.canSelect
            && (root.inAlbum ? root.galleryType === GalleryType.ForChat : root.hasTabs && root.tab === 0)
        text: qsTr("selectseveral")
        iconName: "check_box"
        iconColor: root.inAlbum ? root.ink : Theme.accent
        focusPolicy: Qt.TabFocus
        onClicked: { if (activeFocus) nextItemInFocusChain().forceActiveFocus(); root.controller.enableSelectMode() }
    }
}
