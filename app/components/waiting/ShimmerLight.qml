import QtQuick
import Quorvan.Components
import Quorvan.Core

// The light that passes over grey shapes. In the colour of the page, it is seen only where it passes over something.
Rectangle {
    id: root

    property real turn

    x: turn * (parent.width + width) - width
    width: parent.width * 0.3
    height: parent.height
    gradient: Gradient {
        orientation: Gradient.Horizontal
        GradientStop { position: 0; color: "transparent" }
        GradientStop { position: 0.5; color: Theme.page }
        GradientStop { position: 1; color: "transparent" }
    }
    opacity: 0.7

    Endless on turn { item: root; duration: 1200; easing.type: Easing.InOutSine }
}
