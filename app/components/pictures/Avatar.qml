import QtQuick
import Quorvan.Components
import Quorvan.Core

// The round picture of a person or a business; while there is none, the first letter of the name or, without one, a figure.
Rectangle {
    id: root

    property int size: 40
    property string name
    property alias image: picture.image
    property alias file: picture.file
    readonly property string letter: Array.from(name.trim())[0] ?? "" // which may be an emoji

    implicitWidth: size
    implicitHeight: size
    radius: size / 2
    color: Theme.text

    Profiletext {
        anchors.centerIn: parent
        visible: picture.status !== Image.Ready
        text: root.letter
        size: root.size * 0.5
        color: Theme.textOn(root.color)
    }
    Icon {
        anchors.centerIn: parent
        visible: root.letter === "" && picture.status !== Image.Ready
        name: "person"
        size: root.size * 0.6
        color: Theme.textOn(root.color)
    }
    Picture {
        id: picture
        anchors.fill: parent
        radius: root.radius
        fallbackIcon: ""
    }
}
