pragma Singleton
import QtQuick
import Quorvan.Core

// The colours of the product's name and mark.
QtObject {
    readonly property color name: "#336FBF"
    readonly property color stop: "#FF6B35"
    readonly property color mark: Theme.darkMode ? "#8FB3F5" : "#02246B"
    readonly property color pulse: "#6EDC3B"
}
