import QtQuick
import Quorvan.Components
import Quorvan.Core

// Stands between two panes and is dragged to where the border is wanted.
Rectangle {
    id: root

    signal moved(x: real) // the wanted left edge

    width: 16
    color: Theme.page

    Rectangle {
        id: grip
        anchors.centerIn: parent
        width: 14
        height: 46
        radius: 8
        color: Theme.touched(Theme.primaryColor, hover.hovered, drag.active)
        border.color: Theme.darkMode ? Theme.divider : color

        Icon {
            anchors.centerIn: parent
            name: "drag_indicator"
            size: 14
            color: Theme.textOn(grip.color)
        }
    }

    HoverHandler { id: hover; cursorShape: Qt.SplitHCursor }
    DragHandler {
        id: drag

        property real startX

        target: null
        yAxis.enabled: false
        cursorShape: Qt.SplitHCursor
        onActiveChanged: startX = root.x
        onCentroidChanged: if (active) root.moved(startX + centroid.scenePosition.x - centroid.scenePressPosition.x)
    }
}
