import QtQuick
import Quorvan.Components
import Quorvan.Core

// An icon on a square that is tinted in its colour.
Rectangle {
    id: root

    property alias iconName: icon.name
    property alias iconSize: icon.size
    property color tint: Theme.accent
    property int size: 40

    implicitWidth: size
    implicitHeight: size
    radius: Theme.ButtonRadius
    color: Qt.alpha(tint, 0.12)

    Icon { id: icon; anchors.centerIn: parent; size: 22; color: root.tint }
}
