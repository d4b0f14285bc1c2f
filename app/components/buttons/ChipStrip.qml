import QtQuick
import QtQuick.Templates as T
import Quorvan.Components

// One line of StripChips, which scrolls sideways.
Flickable {
    id: root

    default property alias chips: row.data
    property real inset: 0

    function scrollTo(x) { contentX = Math.max(0, Math.min(contentWidth - width, x)) }

    implicitHeight: 44
    contentWidth: row.width
    clip: true
    boundsBehavior: Flickable.StopAtBounds
    T.ScrollBar.horizontal: Scrollbar {}

    flickableData: [
        WheelHandler {
            enabled: root.contentWidth > root.width
            onWheel: event => root.scrollTo(root.contentX - event.angleDelta.y - event.angleDelta.x)
        },
        Row { id: row; y: 3; leftPadding: root.inset; rightPadding: root.inset; spacing: 6 }
    ]
}
