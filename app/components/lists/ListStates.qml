import QtQuick
import Quorvan.Components
import Quorvan.Core
import Quorvan.Server

// Lies over the view of a list from the server, and says that it is on its way, has failed or is empty. The view
// leaves `noticeHeight` free at its foot: a notice that comes by itself shifts no row under a finger.
Item {
    id: root

    required property ListLoader list
    required property bool isEmpty
    property alias emptyText: nothing.text
    property alias emptyImage: nothing.image
    readonly property real noticeHeight: notice.height

    // An empty list that is read again doesn't flicker; one that failed, or may go on, isn't called empty.
    readonly property bool isKnown: list.wasLoaded && !list.lastFailed && !list.hasMore

    z: 1

    RetryNotice {
        id: notice
        y: root.height - height
        liesBelow: true
        width: parent.width
        shown: root.list.lastFailed && !root.isEmpty
        text: root.list.brokenOff ? qsTr("listincomplete") : qsTr("listnotrefreshed")
        busy: root.list.loading
        onRetried: root.list.retry()
    }
    Loading {
        anchors.centerIn: parent
        size: 40
        visible: root.isEmpty && root.list.loading && !root.isKnown
    }
    LoadFailed {
        anchors.centerIn: parent
        width: parent.width - 2 * Theme.Apart
        visible: root.isEmpty && root.list.state === ListLoader.Failed
        reason: root.list.failure
        onRetried: root.list.retry()
    }
    Nodata {
        id: nothing
        image: "assets/svg/nodataimg.svg"
        anchors.centerIn: parent
        width: parent.width - 2 * Theme.Apart
        visible: root.isEmpty && root.isKnown
    }
}
