import QtQuick
import Quorvan.Components
import Quorvan.Core

// An icon to press. `text` says what it does, to those who point at it or can't see it.
RoundedConatiner {
    id: root

    property string iconName
    property int iconSize: 24
    property color iconColor: Theme.text

    color: "transparent"
    contentItem: Icon { name: root.iconName; size: root.iconSize; color: root.iconColor }
    Accessible.name: text
    onHoveredChanged: if (hovered && text) hint.setSource("Hint.qml", {text: text}); else hint.source = ""

    Loader {
        id: hint
        anchors.fill: parent
    }
}
