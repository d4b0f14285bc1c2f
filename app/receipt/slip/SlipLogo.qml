import QtQuick
import Quorvan.Components
import Quorvan.Core
import Quorvan.Receipt

// Takes no room when the picture can't be loaded.
Item {
    id: root

    required property slipRow row

    implicitHeight: logo.status === Image.Error ? 0 : logo.height + Theme.Near

    Picture {
        id: logo
        anchors.horizontalCenter: parent.horizontalCenter
        y: Theme.Close
        width: 80
        height: 80
        radius: Theme.BoxRadius
        image: root.row.text
        fallbackIcon: ""
    }
}
