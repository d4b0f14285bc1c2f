import QtQuick
import Quorvan.Components

// Lies over what has just moved, and takes the presses there: nobody has aimed at what he would hit.
MouseArea {
    id: root

    property int time: 700 // ms, from the picture that shows it: a busy computer draws it late
    property var rows: null // a model, whose rows it covers when others have come, gone or moved before them
    property bool isUnseen: false

    function begin() { isUnseen = true }

    visible: isUnseen || look.running // else each press would be offered to it first, and belong to its page
    acceptedButtons: Qt.AllButtons
    onPressed: DoubleClick.dropTyping()

    Timer { id: look; interval: root.time }
    Connections {
        target: root.isUnseen ? root.Window.window : null
        function onFrameSwapped() {
            look.restart()
            root.isUnseen = false
        }
    }
    Connections {
        target: root.rows
        function onRowsRemoved(parent, first) { if (first < root.rows.count) root.begin() }
        function onRowsInserted(parent, first, last) { if (last < root.rows.count - 1) root.begin() }
        function onRowsMoved() { root.begin() }
    }
}
