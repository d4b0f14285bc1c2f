pragma ComponentBehavior: Bound
import QtQuick
import Quorvan.Core

// A frame to draw over a picture: by its edges and corners, or as a whole.
MouseArea {
    id: root

    property rect part: Qt.rect(0, 0, 1, 1) // in shares of this area

    property point grip // the edges that follow the mouse: -1 left or top, 1 right or bottom; 0, 0: all
    property point last
    readonly property int reach: 12 // beyond this area, where half of each handle lies at first

    function gripped(at, from, to, length) {
        return Math.abs(at - from) * length < 20 ? -1 : Math.abs(at - to) * length < 20 ? 1 : 0
    }

    // The two edges of one direction.
    function moved(from, to, edge, by, whole) {
        if (whole) by = Math.max(-from, Math.min(1 - to, by))
        if (whole || edge < 0) from = Math.max(0, whole ? from + by : Math.min(to - 0.1, from + by))
        if (whole || edge > 0) to = Math.min(1, whole ? to + by : Math.max(from + 0.1, to + by))
        return {from: from, length: to - from}
    }

    preventStealing: true
    containmentMask: Item { x: -root.reach; y: -root.reach; width: root.width + 2 * root.reach; height: root.height + 2 * root.reach }
    onPressed: mouse => {
        last = Qt.point(mouse.x / width, mouse.y / height)
        grip = Qt.point(gripped(last.x, part.left, part.right, width), gripped(last.y, part.top, part.bottom, height))
    }
    onPositionChanged: mouse => {
        const now = Qt.point(mouse.x / width, mouse.y / height)
        const whole = grip.x === 0 && grip.y === 0
        const across = moved(part.left, part.right, grip.x, now.x - last.x, whole)
        const down = moved(part.top, part.bottom, grip.y, now.y - last.y, whole)
        part = Qt.rect(across.from, down.from, across.length, down.length)
        last = now
    }

    // Shade around the frame: the border of a rectangle as wide as the picture.
    Item {
        anchors.fill: parent
        clip: true

        Rectangle {
            readonly property real shade: Math.max(root.width, root.height)
            x: frame.x - shade
            y: frame.y - shade
            width: frame.width + 2 * shade
            height: frame.height + 2 * shade
            color: "transparent"
            border { width: shade; color: Qt.alpha(Theme.stage, 0.6) }
        }
    }
    Rectangle {
        id: frame
        x: root.part.x * root.width
        y: root.part.y * root.height
        width: root.part.width * root.width
        height: root.part.height * root.height
        color: "transparent"
        border { width: 2; color: Theme.stageText }

        Repeater {
            model: 4
            Rectangle {
                required property int index
                x: (index % 2) * frame.width - 7
                y: (index > 1) * frame.height - 7
                width: 14
                height: 14
                radius: 7
                color: Theme.stageText
                border.color: Theme.primaryColor
            }
        }
    }
}
