import QtQuick
import QtQuick.Templates as T
import Quorvan.Core

// Shows where a list stands and can be dragged: `T.ScrollBar.vertical: Scrollbar {}`. It also lets the mouse wheel go
// in even steps, where a Flickable alone would race off, and brings into sight what the Tab key leads to.
T.ScrollBar {
    id: root

    readonly property Flickable list: parent as Flickable

    function goal() {
        return glide.running ? glide.to : list.contentY
    }

    function glideTo(y) {
        const last = list.originY + Math.max(0, list.contentHeight - list.height)
        glide.to = Math.max(list.originY, Math.min(last, y))
        glide.restart()
    }

    function show(item) {
        const top = item.mapToItem(list.contentItem, 0, 0).y - Theme.Apart
        const bottom = top + item.height + 2 * Theme.Apart
        if (top < goal()) glideTo(top)
        else if (bottom > goal() + list.height) glideTo(Math.min(top, bottom - list.height))
    }

    function holds(item) {
        while (item && item !== list?.contentItem) item = item.parent
        return Boolean(item)
    }

    implicitWidth: 10
    implicitHeight: 10
    padding: 2
    minimumSize: 0.08
    visible: size < 1
    Window.onActiveFocusItemChanged: {
        const item = Window.activeFocusItem
        const byTab = item?.focusReason === Qt.TabFocusReason || item?.focusReason === Qt.BacktabFocusReason
        if (byTab && vertical && holds(item)) show(item)
    }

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
    }
    WheelHandler {
        parent: root.parent
        enabled: root.list && root.vertical && root.size < 1
        acceptedDevices: PointerDevice.Mouse
        onWheel: event => root.glideTo(root.goal() - event.angleDelta.y * 0.8)
    }
}
