import QtQuick
import Quorvan.Core

// Builds the screen of a page or sheet, once that has its place. All that is in it knows the page as ThisPage.
FocusScope {
    id: root

    required property OpenPage page

    function build() { loader.setSource(page.file, page.properties) }

    implicitHeight: loader.implicitHeight
    focus: true
    ThisPage.shows: page
    Component.onCompleted: if (page.isPlaced()) build()

    Connections {
        target: root.page
        function onPlaced() { root.build() }
    }
    Loader {
        id: loader
        anchors.fill: parent
        focus: true
        onLoaded: if (item instanceof FocusScope) item.focus = true
    }
}
