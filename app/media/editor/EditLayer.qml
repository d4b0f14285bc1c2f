pragma ComponentBehavior: Bound
import QtQuick
import Quorvan.Media

// Lies on a picture as its canvas: shows its edits, and takes the gestures that change them.
Item {
    id: root

    required property PictureEdits edits
    required property PictureEditor editor
    property real zoom: 1

    readonly property size canvasSize: Qt.size(width, height)

    visible: width > 0 && height > 0
    clip: true
    onCanvasSizeChanged: edits.setCanvasSize(canvasSize)

    EditsPicture {
        anchors.fill: parent
        visible: root.edits.hasEdits
        edits: root.edits
        fineness: root.zoom > 1.01 ? 2 : 1
    }
    MouseArea {
        anchors.fill: parent
        visible: root.editor.isDrawing
        preventStealing: true
        cursorShape: Qt.CrossCursor
        onPressed: mouse => root.edits.panStart(Qt.point(mouse.x, mouse.y), root.editor.drawColor, root.editor.strokeWidths[root.editor.widthIndex])
        onPositionChanged: mouse => root.edits.panUpdate(Qt.point(mouse.x, mouse.y))
    }
    Repeater {
        model: root.edits.labelCount

        LabelGrip {
            visible: !root.editor.isDrawing
            edits: root.edits
            onTapped: root.editor.openTextInput(index)
        }
    }
}
