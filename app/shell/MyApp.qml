import QtQuick
import Quorvan.Components

// The whole window.
WindowLayers {
    Behavior on color { ColorAnimation { duration: 200 } }
}
