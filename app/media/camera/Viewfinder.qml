import QtQuick
import Quorvan.Components
import Quorvan.Core
import Quorvan.Media

// What the camera sees. A click focuses; wheel and pinch zoom.
PhotoCamera {
    id: root

    required property Lens lens

    cover: true
    clip: true

    TapHandler {
        enabled: root.lens.canFocus
        gesturePolicy: TapHandler.WithinBounds
        onTapped: tap => {
            root.lens.onTapToFocus(root.placeInPicture(tap.position))
            marker.x = tap.position.x - marker.width / 2
            marker.y = tap.position.y - marker.height / 2
            focusFade.restart()
        }
    }
    PinchHandler {
        target: null
        onActiveChanged: root.lens.onScaleStart()
        onActiveScaleChanged: if (active) root.lens.onScaleUpdate(activeScale)
    }
    WheelHandler {
        property real turned: 0 // a touchpad's steps are too small to count one by one

        target: null
        acceptedDevices: PointerDevice.Mouse | PointerDevice.TouchPad
        onActiveChanged: {
            turned = 0
            root.lens.onScaleStart()
        }
        onWheel: event => {
            turned += event.angleDelta.y / 120
            root.lens.onScaleUpdate(Math.pow(1.25, turned))
        }
    }

    Rectangle {
        id: marker
        width: 48
        height: 48
        radius: 6
        opacity: 0
        color: "transparent"
        border { width: 1.5; color: MediaLook.ink }

        SequentialAnimation {
            id: focusFade

            PropertyAction { target: marker; property: "opacity"; value: 1 }
            PauseAnimation { duration: 600 }
            NumberAnimation { target: marker; property: "opacity"; to: 0; duration: 600; easing.type: Easing.OutQuad }
        }
    }
    Rectangle {
        anchors.horizontalCenter: parent.horizontalCenter
        y: parent.height * 0.45
        width: zoom.width + 2 * Theme.Near
        height: 32
        radius: height / 2
        visible: zoomLabelTimer.running
        color: MediaLook.shade

        Regular { id: zoom; anchors.centerIn: parent; text: root.lens.currentZoom.toFixed(1) + "×"; color: MediaLook.ink }
        Timer { id: zoomLabelTimer; interval: 2000 }
        Connections { target: root.lens; function onZoomed() { zoomLabelTimer.restart() } }
    }
}
