import QtQuick
import Quorvan.Media

// Where a label lies. A drag moves it, pinch and wheel size it, a long press or a right click deletes it.
Item {
    id: root

    required property PictureEdits edits
    required property int index
    signal tapped

    readonly property rect place: edits.labelPlaces[index] ?? Qt.rect(0, 0, 0, 0)
    property point last // of the gesture, in the window

    function follow(point) {
        const from = parent.mapFromItem(null, last), to = parent.mapFromItem(null, point)
        last = point
        edits.moveText(index, to.x - from.x, to.y - from.y)
    }

    x: place.x
    y: place.y
    width: place.width
    height: place.height

    // Not at once, because this item goes with its label while it still holds the press.
    Timer { id: deleting; interval: 0; onTriggered: root.edits.deleteText(root.index) }
    HoverHandler { cursorShape: Qt.SizeAllCursor }
    // With a grab of their own, so that only the topmost label is meant.
    TapHandler { gesturePolicy: TapHandler.WithinBounds; onTapped: root.tapped(); onLongPressed: deleting.start() }
    TapHandler { gesturePolicy: TapHandler.WithinBounds; acceptedButtons: Qt.RightButton; acceptedDevices: PointerDevice.Mouse | PointerDevice.TouchPad; onTapped: deleting.start() }
    DragHandler {
        target: null
        maximumPointCount: 1
        onActiveChanged: root.last = centroid.scenePressPosition
        onActiveTranslationChanged: if (active) root.follow(centroid.scenePosition)
    }
    PinchHandler {
        target: null
        grabPermissions: PointerHandler.CanTakeOverFromAnything | PointerHandler.ApprovesCancellation // and keeps both fingers
        onActiveChanged: root.last = centroid.scenePosition
        onUpdated: if (active) {
            root.follow(centroid.scenePosition)
            root.edits.pinchText(root.index, activeScale)
        }
    }
    WheelHandler {
        target: null
        acceptedDevices: PointerDevice.Mouse | PointerDevice.TouchPad
        onWheel: event => root.edits.pinchText(root.index, 1 + event.angleDelta.y / 120)
    }
}
