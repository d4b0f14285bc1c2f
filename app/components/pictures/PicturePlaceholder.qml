import QtQuick
import Quorvan.Core

// Keeps a picture's place.
Rectangle {
    property alias icon: icon.name

    color: Qt.alpha(Theme.text, 0.08)

    Icon {
        id: icon
        anchors.centerIn: parent
        size: Math.min(48, parent.width / 2, parent.height / 2)
        color: Theme.muted
    }
}
