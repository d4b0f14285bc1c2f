import QtQuick

// Shows its content whole, in its proportions. Wheel and pinch zoom it, and a drag moves what no longer fits.
Item {
    id: root

    property size shape
    default property alias content: canvas.data

    readonly property real contained: shape.width > 0 ? Math.min(width / shape.width, height / shape.height) : 0
    readonly property real covering: shape.width > 0 ? Math.max(width / shape.width, height / shape.height) : 0
    readonly property bool overflows: zoom > 1.01
    property real zoom: 1
    // Of the content's middle from ours: as wanted, but no edge comes further in than it has to.
    property point wanted
    readonly property point shift: Qt.point(within(wanted.x, canvas.width * zoom - width), within(wanted.y, canvas.height * zoom - height))

    function within(value, excess) {
        return excess > 0 ? Math.max(-excess / 2, Math.min(value, excess / 2)) : 0
    }

    // What lies under the point stays there.
    function zoomBy(factor, point) {
        if (contained <= 0) return
        const next = Math.max(0.5, Math.min(zoom * factor, 4 * covering / contained))
        const growth = next / zoom - 1
        moveBy((width / 2 + shift.x - point.x) * growth, (height / 2 + shift.y - point.y) * growth)
        zoom = next
    }

    function moveBy(x, y) {
        wanted = Qt.point(shift.x + x, shift.y + y)
    }

    function reset() {
        zoom = 1
        wanted = Qt.point(0, 0)
    }

    clip: true

    // Its size is that of the whole content, however it is zoomed.
    Item {
        id: canvas
        x: (root.width - width) / 2 + root.shift.x
        y: (root.height - height) / 2 + root.shift.y
        width: root.shape.width * root.contained
        height: root.shape.height * root.contained
        scale: root.zoom
    }
    WheelHandler {
        target: null
        acceptedDevices: PointerDevice.Mouse | PointerDevice.TouchPad
        onWheel: event => root.zoomBy(Math.pow(1.25, event.angleDelta.y / 120), point.position)
    }
    PinchHandler {
        property real last: 1

        target: null
        onActiveChanged: last = 1
        onActiveScaleChanged: if (active) {
            root.zoomBy(activeScale / last, centroid.position)
            last = activeScale
        }
    }
    DragHandler {
        property vector2d last

        target: null
        enabled: root.overflows
        maximumPointCount: 1
        cursorShape: Qt.ClosedHandCursor
        onActiveChanged: last = Qt.vector2d(0, 0)
        onActiveTranslationChanged: if (active) {
            root.moveBy(activeTranslation.x - last.x, activeTranslation.y - last.y)
            last = activeTranslation
        }
    }
}
