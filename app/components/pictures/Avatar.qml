import QtQuick
import Quorvan.Components
import Quorvan.Core

// The round picture of a person or a business; while there is none, the first letter of the name.
Rectangle {
    id: root

    property int size: 40
    property string name
    property alias image: picture.image
    property alias file: picture.file

    implicitWidth: size
    implicitHeight: size
    radius: size / 2
    color: Theme.text

    Profiletext {
        anchors.centerIn: parent
        visible: picture.status !== Image.Ready
        text: Array.from(root.name.trim())[0] ?? "" // which may be an emoji
        size: root.size * 0.5
        color: Theme.textOn(root.color)
    }
    Picture {
        id: picture
        anchors.fill: parent
        radius: root.radius
        fallbackIcon: ""
    }
}
