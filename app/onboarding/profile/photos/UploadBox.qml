import QtQuick
import Quorvan.Components
import Quorvan.Core

// Pressed to pick pictures; it shows that they are still being reduced.
DotedContainer {
    id: root

    property bool busy: false

    iconName: "cloud_upload"
    titleColor: Theme.accent
    Accessible.name: title

    Loading {
        anchors { top: parent.top; right: parent.right; margins: Theme.Close }
        visible: root.busy
        size: 18
    }
}
