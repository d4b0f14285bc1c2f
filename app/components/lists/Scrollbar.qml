import QtQuick
import QtQuick.Templates as T
import Quorvan.Core

// Shows where a list stands and can be dragged: `T.ScrollBar.vertical: Scrollbar {}`. It also lets the mouse wheel go
// in even steps, where a Flickable alone would race off, and keeps in sight where the keyboard is.
T.ScrollBar {
    id: root

    readonly property Flickable list: parent as Flickable

    function goal() {
        return glide.running ? glide.to : list.contentY
    }

    function glideTo(y, end = 0) { // a text that just grew ends below what the list knows of
        const last = list.originY + Math.max(0, Math.max(list.contentHeight, end) - list.height)
        glide.to = Math.max(list.originY, Math.min(last, y))
        glide.restart()
    }

    // At once: what a new sheet holds must not slide to its place beneath a press.
    function keepInBounds() {
        const last = list.originY + Math.max(0, list.contentHeight - list.height)
        if (goal() <= last) return
        glide.stop()
        list.contentY = last
    }

    function take(event) { // the arrows and page keys, for a page that is only read
        const page = 0.9 * list.height
        const step = {[Qt.Key_Up]: -60, [Qt.Key_Down]: 60, [Qt.Key_PageUp]: -page, [Qt.Key_PageDown]: page}[event.key]
        event.accepted = step !== undefined
        if (event.accepted) scroll(step)
    }

    function scroll(step) {
        newRow.item = null
        glideTo(goal() + step)
    }

    function turn(wheel) { scroll(-wheel.angleDelta.y * 0.8) }

    function show(top, bottom) {
        const first = top - Theme.Apart
        const last = bottom + Theme.Apart
        if (first < goal()) glideTo(first)
        else if (last > goal() + list.height) glideTo(Math.min(first, last - list.height), bottom)
    }

    // Also what has only just come, and would get its place with the next frame.
    function reveal(item, beneath = 0) {
        for (let around = item.parent; around !== list.contentItem; around = around.parent) around.ensurePolished()
        const top = item.mapToItem(list.contentItem, 0, 0).y
        show(top, Math.min(top + item.height + beneath, list.contentHeight))
    }

    // A new row stays in sight while it gets its height, until the user goes on; with it what lies `beneath`.
    function follow(item, beneath = 0) { Qt.callLater(newRow.begin, item, beneath) }

    implicitWidth: 10
    implicitHeight: 10
    padding: 2
    minimumSize: 0.08
    visible: size < 1
    onActiveChanged: if (active) newRow.item = null // it is dragged

    contentItem: Rectangle {
        implicitWidth: 6
        implicitHeight: 6
        radius: 3
        color: Theme.muted
        opacity: root.pressed ? 0.9 : root.hovered ? 0.7 : 0.35
    }

    NumberAnimation {
        id: glide
        target: root.list
        property: "contentY"
        duration: 100
        easing.type: Easing.OutQuad
        onFinished: root.list.returnToBounds() // a sheet may get its first key before it has its size
    }
    Connections {
        target: root.vertical ? root.list : null
        function onHeightChanged() { root.keepInBounds() }
    }
    KeyboardPlace {
        content: root.list?.contentItem ?? null
        onFocusedChanged: newRow.item = null
        onMoved: (top, bottom) => {
            newRow.item = null
            if (root.vertical) root.show(top, bottom)
        }
    }
    FollowedRow { id: newRow; list: root.list; onMoved: root.reveal(item, beneath) }
    WheelHandler {
        parent: root.parent
        enabled: root.list && root.vertical && root.size < 1
        acceptedDevices: PointerDevice.Mouse
        onWheel: event => root.turn(event)
    }
}
