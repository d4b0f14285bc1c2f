import QtQuick
import Quorvan.Components
import Quorvan.Core
import Quorvan.Media

// Says over the picture what the viewer is busy with.
Rectangle {
    property alias text: caption.text

    color: MediaLook.shade

    Loading { id: spinner; anchors.centerIn: parent; color: MediaLook.ink }
    Regular {
        id: caption
        anchors { top: spinner.bottom; topMargin: Theme.Near; horizontalCenter: parent.horizontalCenter }
        color: MediaLook.ink
    }
}
