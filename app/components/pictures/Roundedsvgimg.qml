import QtQuick
import Quorvan.Core

// A drawing in the accent colour, on a circle that is tinted in it.
Rectangle {
    property int size: 40
    property int imageheight: size / 2
    property color svgcolor: Theme.accent
    property alias image: picture.image

    implicitWidth: size
    implicitHeight: size
    radius: size / 2
    color: Qt.alpha(svgcolor, 0.12)

    Picture {
        id: picture
        anchors.centerIn: parent
        width: parent.imageheight
        height: width
        cover: false
        tint: parent.svgcolor
    }
}
