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
            property var places: new Map() // of the cards, when they were laid out last
            property bool isSeen // else nobody has aimed at a card yet

            function noteSight() {
                if (first && first.y !== firstY) return // the cards are just being laid out
                first = view.contentY > 0 ? Array.from(children).find(card => card.height > 0 && card.y >= view.contentY) ?? null : null
                firstY = first?.y ?? 0
                inset = firstY - view.contentY
            }

            // What has come, moved or grown lies where another card was aimed at.
            function coverMoved(followed) {
                const before = places
                places = new Map(Array.from(children).map(card => [card, Qt.rect(card.x, card.y, 0, card.height)]))
                const moved = Array.from(children).filter(card => {
                    const place = before.get(card)
                    return place?.x !== card.x || place.y + followed !== card.y || place.height !== card.height
                })
                if (!isSeen || moved.length === 0) return
                cover.cards = cover.visible ? cover.cards.concat(moved) : moved
                cover.begin()
            }

            x: Theme.Apart
            columns: root.columns.count
            spacing: Theme.Near
            onPositioningComplete: {
                const before = view.contentY
                if (first && first.y !== firstY) {
                    firstY = first.y
                    if (!view.moving) view.contentY = Math.max(0, Math.min(firstY - inset, view.contentHeight - view.height))
                }
                noteSight()
                coverMoved(view.contentY - before)
            }

            Repeater { id: cards }
        }
        Connections {
            target: root.Window.window
            function onAfterAnimating() { grid.isSeen = view.visible } // what is laid out is drawn now
        }
        JustMoved {
            id: cover

            property var cards: []

            anchors.fill: grid
            time: 300
            containmentMask: QtObject {
                function contains(point: point) : bool { return cover.cards.includes(grid.childAt(point.x, point.y)) }
            }
        }
    }
}
