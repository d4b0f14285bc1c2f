import QtQuick
import QtQuick.Templates as T
import Quorvan.Core

// Shows where a list stands and can be dragged: `T.ScrollBar.vertical: Scrollbar {}`. It also lets the mouse wheel go
// in even steps, where a Flickable alone would race off.
T.ScrollBar {
    id: root

    readonly property Flickable list: parent as Flickable

    function turn(angle) {
        const last = list.originY + Math.max(0, list.contentHeight - list.height)
        const from = glide.running ? glide.to : list.contentY
        glide.to = Math.max(list.originY, Math.min(last, from - angle * 0.8))
        glide.restart()
    }

    implicitWidth: 10
    implicitHeight: 10
    padding: 2
    minimumSize: 0.08
    visible: size < 1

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
        onWheel: event => root.turn(event.angleDelta.y)
    }
}
