import QtQuick
import Quorvan.Components
import Quorvan.Core
import Quorvan.Media

// The editor's buttons in the viewer's title row.
Row {
    id: root

    required property PictureEditor editor
    readonly property bool offersPictureTools: editor.currentIsEditableImage && !editor.isDrawing

    IconButton { visible: root.offersPictureTools; iconName: "crop"; text: qsTr("crop"); onClicked: root.editor.cropCurrentImage() }
    IconButton { visible: root.offersPictureTools; iconName: "text_fields"; text: qsTr("addlabel"); onClicked: root.editor.openTextInput() }
    IconButton { visible: root.editor.currentIsEditableVideo; iconName: "content_cut"; text: qsTr("cut"); onClicked: root.editor.editCurrentVideo() }
    IconButton {
        visible: root.editor.isDrawing && (root.editor.entry?.edits.hasStrokes ?? false)
        iconName: "undo"
        text: qsTr("undostroke")
        onClicked: root.editor.entry.edits.undoStroke()
    }
    // On a dark disc, because the tick's colour can't be seen on a light page.
    IconButton {
        visible: root.editor.currentIsEditableImage
        color: root.editor.isDrawing ? MediaLook.banner : "transparent"
        iconName: root.editor.isDrawing ? "check" : "edit"
        iconColor: root.editor.isDrawing ? MediaLook.chosen : Theme.text
        text: root.editor.isDrawing ? qsTr("done") : qsTr("draw")
        onClicked: {
            DoubleClick.dropRest()
            root.editor.toggleDrawMode()
        }
    }
}
