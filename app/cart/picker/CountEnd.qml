import QtQuick
import Quorvan.Components

// Lies where a number of pieces is typed, and says when it has been: with the next click elsewhere, or without the
// keyboard.
Item {
    id: root

    required property Item field
    signal reached

    visible: false

    Connections { target: root.field; function onActiveFocusChanged() { if (!root.field.activeFocus) root.reached() } }
    Connections {
        target: DoubleClick
        // In a field it is to correct the number, or to clear it.
        function onPressed(place) { if (!root.field.contains(root.field.mapFromItem(null, place))) root.reached() }
    }
}
