import QtQuick
import Quorvan.Components
import Quorvan.Media

SimpleContainer {
    id: root

    required property MediaEntry entry
    required property bool isCurrent

    implicitWidth: 48
    implicitHeight: 48
    radius: 8
    color: MediaLook.placeholder
    text: isCurrent ? qsTr("delete") : entry.name
    Accessible.name: text

    Picture {
        anchors.fill: parent
        file: root.entry.isVideo ? "" : root.entry.file
        image: root.entry.url
        radius: root.radius
        fallbackIcon: ""
    }
    Rectangle {
        anchors.fill: parent
        visible: root.isCurrent
        radius: root.radius
        color: MediaLook.veil
        border { color: MediaLook.ink; width: 2 }
    }
    Icon {
        anchors.centerIn: parent
        name: root.isCurrent ? "delete" : root.entry.isVideo ? "play_arrow" : ""
        color: MediaLook.ink
    }
    Rectangle {
        anchors { right: parent.right; bottom: parent.bottom; margins: 2 }
        visible: root.entry.edits.hasEdits && !root.isCurrent
        width: 18
        height: 18
        radius: 9
        color: MediaLook.shade

        Icon { anchors.centerIn: parent; name: "edit"; size: 12; color: MediaLook.ink }
    }
}
