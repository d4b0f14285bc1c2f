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
    readonly property bool hasCards: cards.count > 0
    property bool isStanding
    // While there is no room yet a card gets some all the same: a text that begins without any stays empty.
    readonly property real cardWidth: width > 0 ? columns.width : Math.min(leastCardWidth, 400)

    // Number and width in one go: else a card is laid out for a width that it never gets.
    readonly property var columns: {
        const room = width - 2 * Theme.Apart + Theme.Near
        const count = Math.max(1, Math.floor(room / (leastCardWidth + Theme.Near)))
        return {count: count, width: room / count - Theme.Near}
    }

    ListStates { id: listStates; anchors.fill: parent; list: root.list; isEmpty: cards.count === 0 }
    Flickable {
        id: view
        anchors { fill: parent; bottomMargin: listStates.noticeHeight }
        visible: cards.count > 0
        contentHeight: grid.height + Theme.Apart
        boundsBehavior: Flickable.StopAtBounds
        clip: true
        T.ScrollBar.vertical: Scrollbar {}
        onContentYChanged: grid.noteSight()

        // The first card wholly in sight keeps its place while others above it come, go or grow: a finger may be
        // on its way to it.
        Grid {
            id: grid

            property Item first
            property real firstY
            property real inset // of the first card, from the top of the view
            property real followed // how far the view has gone with it

            function noteSight() {
                if (first && first.y !== firstY) return // the cards are just being laid out
                first = view.contentY > 0 ? Array.from(children).find(card => card.height > 0 && card.y >= view.contentY) ?? null : null
                firstY = first?.y ?? 0
                inset = firstY - view.contentY
            }

            x: Theme.Apart
            columns: root.columns.count
            spacing: Theme.Near
            onPositioningComplete: {
                if (first && first.y !== firstY) {
                    firstY = first.y
                    const before = view.contentY
                    if (!view.moving) view.contentY = Math.max(0, Math.min(firstY - inset, view.contentHeight - view.height))
                    followed += view.contentY - before
                }
                noteSight()
            }

            Repeater { id: cards; onItemAdded: (index, card) => cover.createObject(card, {card: card}) }
        }
    }
    // The first cards take presses from the first moment, also where a slow machine takes long to lay them out.
    Timer { interval: 1000; running: root.hasCards; onTriggered: root.isStanding = true }
    // What has come, moved or grown lies where another card or button was aimed at.
    Component {
        id: cover

        JustMoved {
            id: covering

            required property Item card
            property point place // in the view, but for what the user has scrolled

            function beginIfSeen() { if (root.isStanding) begin() }

            parent: card
            anchors.fill: parent
            time: 300
            onPlaceChanged: beginIfSeen()
            onHeightChanged: beginIfSeen()

            Connections {
                target: grid
                function onPositioningComplete() { covering.place = Qt.point(covering.card.x, covering.card.y - grid.followed) }
            }
        }
    }
}
