import QtQuick
import Quorvan.Core

// Builds the screen of a page or sheet, once that has its place. All that is in it knows the page as ThisPage.
FocusScope {
    id: root

    required property OpenPage page
    readonly property alias item: loader.item

    // From what Tab doesn't lead to, such as a line of a bill, Qt would go to the first control of the window.
    function goOn(forward) { Window.activeFocusItem.nextItemInFocusChain(forward).forceActiveFocus(forward ? Qt.TabFocusReason : Qt.BacktabFocusReason) }

    implicitHeight: loader.implicitHeight
    focus: true
    Keys.onTabPressed: goOn(true)
    Keys.onBacktabPressed: goOn(false)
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
