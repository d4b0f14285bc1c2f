pragma Singleton
import QtQuick
import Quorvan.Core

// What lies over the camera's picture.
QtObject {
    readonly property color beam: "#9C27B0"
    readonly property color veil: Qt.alpha(Theme.stage, 0.6)
    readonly property color panel: Qt.alpha(Theme.stage, 0.75)
    readonly property color hint: Qt.alpha(Theme.stageText, 0.7)
}
