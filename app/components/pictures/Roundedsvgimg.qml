import QtQuick
import Quorvan.Core

// A drawing in the accent colour, on a light circle.
Rectangle {
    property int size: 40
    property int imageheight: size / 2
    property color svgcolor: Theme.primaryColor
    property alias image: picture.image

    implicitWidth: size
    implicitHeight: size
    radius: size / 2
    color: "#EAEAFF"

    Picture {
        id: picture
        anchors.centerIn: parent
        width: parent.imageheight
        height: width
        cover: false
        tint: parent.svgcolor
    }
}
