import QtQuick
import Quorvan.Components
import Quorvan.Server

// Asks for what a view lacks, the list itself and the next page near the end, and shows there that it is coming. The
// view has an empty footer for that. A list that is read again keeps as much as the view has scrolled to.
Item {
    id: root

    required property ListView view
    required property ListLoader list
    property bool isWanted: true // all that the list has is shown
    readonly property bool isEmpty: view.count === 0
    readonly property bool goesOn: isWanted && list.hasMore && !isEmpty
    readonly property real wantedHeight: view.contentY - view.originY + 1.5 * view.height // to where a page is asked for

    function askForMissing() {
        if (!visible || !isWanted) return
        if (list.state === ListLoader.NotLoaded) list.loadOnce()
        else if (view.contentHeight < wantedHeight || isEmpty) list.loadMore()
    }
    function askSoon() { if (list?.state === ListLoader.NotLoaded || list?.hasMore) soon.restart() }

    onVisibleChanged: askSoon()
    onListChanged: askSoon()
    onIsWantedChanged: askSoon()
    Component.onCompleted: askSoon()
    Connections {
        target: root.list
        function onStateChanged() { root.askSoon() }
        function onReadsAgain() { if (root.isWanted) root.list.keep(root.isEmpty ? 1 : root.wantedHeight / root.view.contentHeight) }
    }
    Connections {
        target: root.view
        function onContentYChanged() { root.askSoon() }
        function onHeightChanged() { root.askSoon() }
        function onCountChanged() { root.askSoon() }
    }
    Timer {
        id: soon
        interval: 0
        onTriggered: { root.view.forceLayout(); root.askForMissing() }
    }

    // The footer is filled from here: in Qt 6.4 it can't use ids from outside.
    Binding { target: root.view.footerItem; property: "height"; value: root.goesOn ? 56 : 0 }
    Loading { parent: root.view.footerItem; anchors.centerIn: parent; size: 24; visible: root.goesOn && root.list.loading }
}
