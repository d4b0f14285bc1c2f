pragma ComponentBehavior: Bound
import QtQuick
import Quorvan.Components
import Quorvan.Core

// A tile of the map; until it has come, or where there is none, a piece of a plain grid.
Rectangle {
    id: root

    required property string address
    required property rect place

    x: place.x
    y: place.y
    width: place.width
    height: place.height
    color: Qt.tint(Theme.page, Qt.alpha(Theme.text, 0.04))

    Repeater {
        model: 8

        Rectangle {
            required property int index
            readonly property bool isUpright: index < 4
            readonly property int offset: index % 4 * root.width / 4

            x: isUpright ? offset : 0
            y: isUpright ? 0 : offset
            width: isUpright ? 1 : root.width
            height: isUpright ? root.height : 1
            color: Qt.alpha(Theme.divider, 0.6)
        }
    }
    Picture { objectName: "mapTile"; anchors.fill: parent; image: root.address; fallbackIcon: "" }
}
