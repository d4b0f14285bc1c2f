import QtQuick
import Quorvan.Core

// The page that hosts the product editor beside a list. `editor` is what the editor is given.
FocusScope {
    id: root

    property var editor: ({})

    Rectangle {
        anchors.fill: parent
        anchors.bottomMargin: -radius
        radius: 20
        color: Theme.page
        border.color: Theme.divider
    }
    Loader {
        anchors { fill: parent; margins: 1; topMargin: 0 }
        focus: true
        Component.onCompleted: setSource(Pages.file("ServiceAdd"), root.editor)
    }
}
