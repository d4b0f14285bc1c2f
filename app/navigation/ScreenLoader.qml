import QtQuick
import Quorvan.Core

// Builds the screen of a page or sheet, once that has its place. All that is in it knows the page as ThisPage.
FocusScope {
    id: root

    required property OpenPage page
    readonly property alias item: loader.item

    implicitHeight: loader.implicitHeight
    focus: true
    ThisPage.shows: page
    Component.onCompleted: page.buildIfPlaced()

    Connections {
        target: root.page
        function onPlaced() { if (loader.status === Loader.Null) loader.setSource(root.page.file, root.page.properties) }
    }
    Loader {
        id: loader
        anchors.fill: parent
        focus: true
        onLoaded: if (item instanceof FocusScope) item.focus = true
    }
}
