import QtQuick
import Quorvan.Media

// Lies over the cells. A long press begins a drag that selects; in select mode any drag does, and doesn't scroll.
MouseArea {
    required property DragSelection dragSelection
    required property bool allowsSelecting
    signal tapped(int index)

    property point pressedAt
    property bool hasDragged: false

    function begin() {
        if (allowsSelecting && !hasDragged) hasDragged = dragSelection.dragStart(pressedAt)
    }

    preventStealing: dragSelection.selection.canSelect
    pressAndHoldInterval: 500
    onPressed: mouse => {
        pressedAt = Qt.point(mouse.x, mouse.y)
        hasDragged = false
    }
    onPressAndHold: mouse => {
        begin()
        mouse.accepted = hasDragged
    }
    onPositionChanged: mouse => {
        const hasMoved = Math.hypot(mouse.x - pressedAt.x, mouse.y - pressedAt.y) > drag.threshold
        if (hasMoved && dragSelection.selection.canSelect) begin()
        dragSelection.dragUpdate(Qt.point(mouse.x, mouse.y))
    }
    onReleased: dragSelection.dragEnd()
    onCanceled: dragSelection.dragEnd()
    onClicked: mouse => {
        const index = dragSelection.indexAt(pressedAt)
        if (!hasDragged && index >= 0 && index === dragSelection.indexAt(Qt.point(mouse.x, mouse.y))) tapped(index)
    }
}
