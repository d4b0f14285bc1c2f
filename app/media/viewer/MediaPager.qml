pragma ComponentBehavior: Bound
import QtQuick
import Quorvan.Media

// The viewer's entries side by side, one in sight. A swipe or an arrow key leads to its neighbour.
Rectangle {
    id: root

    required property PictureViewState viewer
    required property PictureEditor editor
    property real coveredBelow: 0 // a video's controls stay clear of it
    property real lag: 0 // by how many pages the view is behind the current entry

    color: MediaLook.ground
    clip: true
    activeFocusOnTab: viewer.count > 1
    Keys.enabled: !editor.isDrawing
    Keys.onLeftPressed: event => { if (event.modifiers & Qt.AltModifier) event.accepted = false; else viewer.goToPage(viewer.currentIndex - 1) }
    Keys.onRightPressed: viewer.goToPage(viewer.currentIndex + 1)

    Connections {
        target: root.viewer
        function onTurned(pages) {
            sliding.stop()
            root.lag += Math.sign(pages)
            sliding.start()
        }
    }
    NumberAnimation { id: sliding; target: root; property: "lag"; to: 0; duration: 250; easing.type: Easing.OutQuad }
    TapHandler { onTapped: root.forceActiveFocus() }
    DragHandler {
        readonly property int towards: root.viewer.currentIndex - Math.sign(activeTranslation.x)

        target: null
        enabled: root.viewer.count > 1 && !root.editor.isDrawing
        yAxis.enabled: false
        maximumPointCount: 1
        grabPermissions: PointerHandler.ApprovesTakeOverByAnything // a slider and a zoomed picture keep their drag
        onActiveTranslationChanged: if (active) {
            sliding.stop()
            root.lag = activeTranslation.x / root.width / (towards < 0 || towards >= root.viewer.count ? 3 : 1)
        }
        onActiveChanged: if (!active) {
            if (Math.abs(root.lag) * root.width > 60) root.viewer.goToPage(root.viewer.currentIndex - Math.sign(root.lag))
            sliding.start()
        }
    }
    Repeater {
        model: root.viewer.entries

        MediaPage {
            required property int index

            x: (index - root.viewer.currentIndex + root.lag) * root.width
            width: root.width
            height: root.height - (entry.isVideo ? root.coveredBelow : 0)
            editor: root.editor
            isNear: Math.abs(index - root.viewer.currentIndex) <= 1
            visible: Math.abs(x) < width
            isCurrent: entry === root.viewer.current
            inSight: root.visible && Window.visibility !== Window.Hidden && !root.viewer.isAddingMore
        }
    }
}
