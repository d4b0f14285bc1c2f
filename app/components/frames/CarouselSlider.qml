import QtQuick

// Slides without an end, one filling the width, that turn by themselves until they are touched.
PathView {
    id: root

    property int interval: 4000

    implicitHeight: 340
    clip: true
    pathItemCount: 3
    preferredHighlightBegin: 0.5
    preferredHighlightEnd: 0.5
    highlightRangeMode: PathView.StrictlyEnforceRange
    snapMode: PathView.SnapOneItem
    highlightMoveDuration: 800
    path: Path {
        startX: -root.width
        startY: root.height / 2
        PathLine { x: 2 * root.width; y: root.height / 2 }
    }

    Timer {
        interval: root.interval
        repeat: true
        running: root.visible && !root.dragging && root.count > 1
        onTriggered: root.incrementCurrentIndex()
    }
}
