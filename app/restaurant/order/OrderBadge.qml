import QtQuick
import Quorvan.Components
import Quorvan.Core

// A word on a pill of its own colour.
Rectangle {
    id: root

    property alias text: label.text
    property color tone: Theme.accent

    implicitWidth: label.implicitWidth + 2 * Theme.Close
    implicitHeight: 22
    radius: height / 2
    color: Qt.alpha(tone, Theme.darkMode ? 0.24 : 0.12)

    Regular {
        id: label
        anchors.centerIn: parent
        size: 11
        fontWeight: Font.Bold
        color: Theme.textIn(root.tone, Qt.tint(Theme.raised, root.color))
        lines: 1
    }
}
