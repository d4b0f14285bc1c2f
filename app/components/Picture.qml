import QtQuick
import Quorvan.Components

// A picture from the server, our assets or a file. Give it a size: it keeps its place while it loads, and shows an
// icon there when there is nothing to show.
Image {
    id: root

    property string image
    property real radius: 0
    property bool cover: true // false: the whole picture is seen
    property color tint: "transparent"
    property string fallbackIcon: "image" // "": nothing

    readonly property real side: Math.min(width, height)

    source: side > 0 ? Pictures.source(image, radius / side, cover, tint) : ""
    sourceSize.width: width
    sourceSize.height: height

    PicturePlaceholder {
        anchors.fill: parent
        visible: root.fallbackIcon !== "" && root.status !== Image.Ready
        radius: root.radius
        icon: root.status === Image.Loading ? "" : root.fallbackIcon
    }
}
