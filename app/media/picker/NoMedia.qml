import QtQuick
import Quorvan.Components
import Quorvan.Core

// In place of a grid that has nothing to show, or not yet.
Item {
    id: root

    required property bool isLoading
    required property bool hasFailed

    Loading { anchors.centerIn: parent; visible: root.isLoading }
    Nodata {
        anchors.centerIn: parent
        width: parent.width - 2 * Theme.Far
        visible: !root.isLoading
        image: "assets/svg/nodataimg.svg"
        text: root.hasFailed ? qsTr("mediaunreadable") : qsTr("emptylibrary")
    }
}
