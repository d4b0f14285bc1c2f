import QtQuick
import Quorvan.Components
import Quorvan.Server

// A list from the server in whatever state it is. It asks for what is missing: the list itself, and the next
// page near the end.
//
//     ServerListView { list: state.bills; emptyText: qsTr("nobills"); delegate: BillCard {} }
FocusScope {
    id: root

    required property ListLoader list
    property alias model: rows.model // in place of all rows, such as those that a search has found
    property alias delegate: rows.delegate
    property alias spacing: rows.spacing
    property alias emptyText: listStates.emptyText
    property alias emptyImage: listStates.emptyImage
    readonly property alias view: rows

    readonly property bool isEmpty: rows.count === 0
    readonly property bool goesOn: list.hasMore && !isEmpty
    readonly property alias isKnown: listStates.isKnown

    function askForMissing() {
        if (!visible) return
        if (list.state === ListLoader.NotLoaded) list.loadOnce()
        else if (rows.originY + rows.contentHeight - rows.contentY < 1.5 * rows.height || isEmpty) list.loadMore()
    }
    function askSoon() { if (list?.state === ListLoader.NotLoaded || list?.hasMore) soon.restart() }

    onVisibleChanged: askSoon()
    onListChanged: askSoon()
    Component.onCompleted: askSoon()
    Connections {
        target: root.list
        function onStateChanged() { root.askSoon() }
    }
    Timer {
        id: soon
        interval: 0
        onTriggered: { rows.forceLayout(); root.askForMissing() }
    }

    ListStates { id: listStates; anchors.fill: parent; list: root.list; isEmpty: root.isEmpty }

    KeyedList {
        id: rows
        anchors { fill: parent; topMargin: listStates.noticeHeight }
        focus: true
        model: root.list.model
        footer: Item { width: ListView.view.width }
        onContentYChanged: root.askSoon()
        onHeightChanged: root.askSoon()
        onCountChanged: root.askSoon()

        // The footer is filled from here: in Qt 6.4 it can't use ids from outside.
        Binding { target: rows.footerItem; property: "height"; value: root.goesOn ? 56 : 0 }
        Loading { parent: rows.footerItem; anchors.centerIn: parent; size: 24; visible: root.goesOn && root.list.loading }
    }
}
