pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Templates as T
import Quorvan.Components
import Quorvan.Core
import Quorvan.Restaurant
import Quorvan.Server

// Cards of any height, in as many columns as fit, with the states of the list that they are made of.
ArrowScope {
    id: root

    required property ListLoader list
    property alias model: cards.model
    property alias delegate: cards.delegate
    property alias emptyText: listStates.emptyText
    property real leastCardWidth
    readonly property real cardWidth: columns.width

    // Number and width in one go: else a card is laid out for a width that it never gets.
    readonly property var columns: {
        const room = width - 2 * Theme.Apart + Theme.Near
        const count = Math.max(1, Math.floor(room / (leastCardWidth + Theme.Near)))
        return {count: count, width: room / count - Theme.Near}
    }

    ListStates { id: listStates; anchors.fill: parent; list: root.list; isEmpty: cards.count === 0 }
    Flickable {
        anchors { fill: parent; topMargin: listStates.noticeHeight }
        visible: cards.count > 0
        contentHeight: grid.y + grid.height + Theme.Apart
        boundsBehavior: Flickable.StopAtBounds
        clip: true
        T.ScrollBar.vertical: Scrollbar {}

        Grid {
            id: grid
            x: Theme.Apart
            y: Math.min(Theme.Close, listStates.noticeHeight)
            columns: root.columns.count
            spacing: Theme.Near

            Repeater { id: cards }
        }
    }
}
