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
    property bool readsOn: true // false: whoever made the list asks for the pages after the first
    readonly property alias view: rows

    readonly property bool isEmpty: rows.count === 0
    readonly property alias isKnown: listStates.isKnown

    ListStates { id: listStates; anchors.fill: parent; list: root.list; isEmpty: root.isEmpty }

    KeyedList {
        id: rows
        anchors { fill: parent; bottomMargin: listStates.noticeHeight }
        focus: true
        model: root.list.model
        footer: Item { width: ListView.view.width }
    }
    NextPage { view: rows; list: root.list; isWanted: root.readsOn || !root.list.wasLoaded }
}
