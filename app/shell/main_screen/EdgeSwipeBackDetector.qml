import QtQuick
import Quorvan.Navigation

// Lies along the left edge: a finger that sweeps from there into the window goes one step back. A mouse selects
// text there, so it doesn't.
Item {
    id: root

    width: 24

    DragHandler {
        property real distance
        property real speed

        target: null
        acceptedDevices: PointerDevice.TouchScreen
        yAxis.enabled: false
        onCentroidChanged: {
            if (!active) return
            distance = centroid.scenePosition.x - centroid.scenePressPosition.x
            speed = centroid.velocity.x
        }
        onActiveChanged: if (!active && root.enabled && (distance > 80 || speed > 300)) BackStep.go(PanelNavigationProvider.top)
    }
}
