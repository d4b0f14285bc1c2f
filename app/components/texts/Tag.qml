import QtQuick
import Quorvan.Components
import Quorvan.Core

// A word on the state of something, such as "Expired".
Regular {
    id: root

    visible: text !== ""
    leftPadding: Theme.Close
    rightPadding: Theme.Close
    topPadding: 2
    bottomPadding: 2
    size: Theme.Small
    fontWeight: Font.Medium

    Rectangle {
        z: -1
        anchors.fill: parent
        radius: height / 2
        color: root.color
        opacity: 0.12
    }
}
