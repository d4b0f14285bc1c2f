import QtQuick
import Quorvan.Components
import Quorvan.Media

// One picture of the viewer. What is laid into it lies on the picture, and is zoomed with it.
Item {
    id: root

    property alias address: picture.address
    default property alias overlay: picture.data
    readonly property alias zoom: view.zoom
    required property bool isCurrent
    readonly property bool broken: picture.broken || String(address) === ""

    onIsCurrentChanged: view.reset()
    onAddressChanged: view.reset()

    ZoomView {
        id: view
        anchors.fill: parent
        shape: picture.shape

        StillPicture {
            id: picture
            anchors.fill: parent
            longestSide: Math.max(view.width, view.height) * view.zoom * Screen.devicePixelRatio
        }
    }
    Loading { anchors.centerIn: parent; visible: picture.shape.width <= 0 && !root.broken; color: MediaLook.ink }
    BrokenSign { visible: root.broken }
}
