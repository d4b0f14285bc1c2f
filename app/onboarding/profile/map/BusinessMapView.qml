import QtQuick
import Quorvan.Components
import Quorvan.Core
import Quorvan.Onboarding

// A map that moves under its marker: by dragging and the arrow keys. The wheel, + and - zoom.
Item {
    id: root

    readonly property MapCamera camera: MapCamera {
        size: Qt.size(root.width, root.height)
        onMoved: root.cameraMove(centre)
    }
    property bool showsOwnPosition: false
    property bool isSearching: false
    signal cameraMove(latLng centre)
    signal ownPositionAsked

    clip: true
    activeFocusOnTab: true
    Accessible.name: qsTr("wizardmap")
    Keys.onLeftPressed: event => {
        event.accepted = event.modifiers !== Qt.AltModifier // that is the way back
        if (event.accepted) camera.dragBy(40, 0)
    }
    Keys.onRightPressed: camera.dragBy(-40, 0)
    Keys.onUpPressed: camera.dragBy(0, 40)
    Keys.onDownPressed: camera.dragBy(0, -40)
    Keys.onPressed: event => {
        event.accepted = event.text === "+" || event.text === "-"
        if (event.accepted) camera.zoomBy(event.text === "+" ? 1 : -1)
    }

    Item {
        Repeater { model: root.camera.tiles; MapSquare {} }
    }
    MouseArea {
        property point last
        property int turned: 0 // a touchpad turns in small parts of a notch

        anchors.fill: parent
        preventStealing: true
        cursorShape: pressed ? Qt.ClosedHandCursor : Qt.OpenHandCursor
        onPressed: mouse => {
            last = Qt.point(mouse.x, mouse.y)
            root.forceActiveFocus(Qt.MouseFocusReason)
        }
        onPositionChanged: mouse => {
            root.camera.dragBy(mouse.x - last.x, mouse.y - last.y)
            last = Qt.point(mouse.x, mouse.y)
        }
        onWheel: wheel => {
            turned += wheel.angleDelta.y
            if (Math.abs(turned) >= 120) root.camera.zoomBy(Math.trunc(turned / 120))
            turned %= 120
        }
    }
    Rectangle {
        x: root.camera.ownPlace.x - radius
        y: root.camera.ownPlace.y - radius
        width: 16
        height: 16
        radius: 8
        visible: root.showsOwnPosition
        color: Theme.accent
        border { width: 2; color: Theme.page }
    }
    Icon { x: (root.width - width) / 2; y: root.height / 2 - 44; name: "location_on"; size: 48; color: Theme.danger } // its tip
    MapButton {
        anchors { top: parent.top; right: parent.right; margins: Theme.Near }
        iconName: root.isSearching ? "" : "my_location"
        text: qsTr("mylocation")
        onClicked: root.ownPositionAsked()

        Loading { anchors.centerIn: parent; visible: root.isSearching; size: 20 }
    }
    Column {
        anchors { bottom: parent.bottom; right: parent.right; margins: Theme.Near }
        spacing: Theme.Tight

        MapButton { iconName: "add"; text: qsTr("mapzoomin"); enabled: root.camera.canZoomIn; onClicked: root.camera.zoomBy(1) }
        MapButton { iconName: "remove"; text: qsTr("mapzoomout"); enabled: root.camera.canZoomOut; onClicked: root.camera.zoomBy(-1) }
    }
    Rectangle {
        anchors { bottom: parent.bottom; left: parent.left; margins: Theme.Close }
        width: credit.width + 2 * credit.x
        height: credit.height
        visible: credit.text !== ""
        radius: Theme.Tight
        color: Qt.alpha(Theme.page, 0.8)

        Regular { id: credit; x: Theme.Tight; width: Math.min(implicitWidth, root.width - 80); text: Deployment.text("mapAttribution"); size: Theme.Tiny; start: true }
    }
    // Clipping is square: a frame in the page's colour rounds the corners.
    Rectangle {
        anchors { fill: parent; margins: -border.width }
        radius: Theme.BoxRadius + border.width
        color: "transparent"
        border { width: Theme.BoxRadius; color: Theme.page }
    }
    Rectangle {
        anchors.fill: parent
        radius: Theme.BoxRadius
        color: "transparent"
        border { width: root.activeFocus ? 2 : 1; color: root.activeFocus ? Theme.accent : Theme.line }
    }

    component MapButton: IconButton {
        radius: Theme.FieldRadius
        color: Theme.raised
        bordercolor: Theme.line
        iconSize: 22
    }
}
