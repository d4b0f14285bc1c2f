pragma ComponentBehavior: Bound
import QtQuick
import Quorvan.Core

Item {
    id: root

    readonly property color bone: Theme.darkMode ? "#34414A" : "#E0E0E0"

    clip: true

    Column {
        width: parent.width

        Repeater {
            model: 10
            Item {
                width: root.width
                height: 73

                Rectangle { x: 14; y: 12; width: 48; height: 48; radius: 24; color: root.bone }
                Rectangle { x: 74; y: 17; width: Math.min(160, root.width - 88); height: 14; radius: 6; color: root.bone }
                Rectangle { x: 74; y: 39; width: Math.min(100, root.width - 88); height: 12; radius: 6; color: root.bone }
                Rectangle { y: 72; width: root.width; height: 1; color: root.bone; opacity: 0.5 }
            }
        }
    }
    // A band in the colour of the page is seen only where it passes over something.
    Rectangle {
        id: band
        width: root.width * 0.3
        height: root.height
        gradient: Gradient {
            orientation: Gradient.Horizontal
            GradientStop { position: 0; color: "transparent" }
            GradientStop { position: 0.5; color: Theme.page }
            GradientStop { position: 1; color: "transparent" }
        }
        opacity: 0.7

        XAnimator on x {
            from: -band.width
            to: root.width
            duration: 1200
            easing.type: Easing.InOutSine
            loops: Animation.Infinite
        }
    }
}
