import QtQuick
import Quorvan.Components
import Quorvan.Core

// The first letter of a name on a tinted square.
Rectangle {
    id: root

    property string name

    implicitWidth: 40
    implicitHeight: 40
    radius: Theme.ButtonRadius
    color: Qt.alpha(Theme.accent, 0.18)

    Semibold {
        anchors.centerIn: parent
        text: (Array.from(root.name.trim())[0] ?? "").toUpperCase()
        size: Theme.Title
        color: Theme.accent
    }
}
