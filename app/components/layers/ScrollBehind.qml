import QtQuick
import Quorvan.Components

// Lies around a sheet, over the pages that it covers. They can still be scrolled, to read what is there.
MouseArea {
    id: root

    required property Item pages
    property real held

    // That of the topmost list under the mouse.
    function scrollbarAt(item, place) {
        let own = null
        for (let i = item.children.length - 1; i >= 0; --i) {
            const child = item.children[i]
            if (!child.visible) continue
            if (child instanceof Scrollbar && child.vertical) own = child
            const found = child.contains(root.mapToItem(child, place)) && scrollbarAt(child, place)
            if (found) return found
        }
        return own
    }

    onWheel: event => scrollbarAt(pages, Qt.point(event.x, event.y))?.turn(event)
    onPressed: event => { held = event.y }
    onPositionChanged: event => {
        scrollbarAt(pages, Qt.point(event.x, event.y))?.scroll(held - event.y)
        held = event.y
    }
}
