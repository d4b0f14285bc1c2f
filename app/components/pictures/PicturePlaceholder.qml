import QtQuick
import Quorvan.Core

// Keeps a picture's place.
Rectangle {
    property alias icon: icon.name

    color: Theme.touched("transparent", true, false)

    Icon {
        id: icon
        anchors.centerIn: parent
        size: Math.min(48, parent.width / 2, parent.height / 2)
        color: Theme.muted
    }
}
