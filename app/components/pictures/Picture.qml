import QtQuick
import Quorvan.Components

// A picture from the server, our assets or a file. Give it a size: it keeps its place while it loads, and shows an
// icon there when there is nothing to show.
Image {
    id: root

    property string image // as a record has it, or "assets/..."
    property string file // one that the user has picked, never a path from a record; shown in place of `image`
    property real radius: 0
    property bool cover: true // false: the whole picture is seen
    property color tint: "transparent"
    property string fallbackIcon: "image" // "": nothing

    property real side: 0 // the shorter one, as it was drawn last

    function draw() {
        sourceSize = Qt.size(width, height)
        side = Math.min(width, height)
    }

    // While its size keeps changing, the picture only stretches: drawing it anew would take it out of sight.
    function resized() {
        if (status === Image.Ready) resting.restart()
        else draw()
    }

    source: side > 0 ? Pictures.source(image, file, radius / side, cover, tint) : ""
    fillMode: cover ? Image.PreserveAspectCrop : Image.PreserveAspectFit
    onWidthChanged: resized()
    onHeightChanged: resized()

    Timer {
        id: resting
        interval: 150
        onTriggered: root.draw()
    }
    PicturePlaceholder {
        anchors.fill: parent
        visible: root.fallbackIcon !== "" && root.status !== Image.Ready
        radius: root.radius
        icon: root.status === Image.Loading ? "" : root.fallbackIcon
    }
}
