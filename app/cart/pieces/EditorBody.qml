import QtQuick
import QtQuick.Templates as T
import Quorvan.Components
import Quorvan.Core

// The scrolling column of an editor. What is put inside gives itself `width: parent.width`.
Flickable {
    id: root

    default property alias sections: column.data

    function reveal(item) {
        column.forceLayout()
        show(item)
    }

    function show(item) {
        const top = item.mapToItem(contentItem, 0, 0).y
        scrollbar.show(top, top + item.height)
    }

    contentHeight: column.height + Theme.Apart
    flickableDirection: Flickable.VerticalFlick
    boundsBehavior: Flickable.StopAtBounds
    clip: true
    T.ScrollBar.vertical: Scrollbar { id: scrollbar }

    Column {
        id: column

        readonly property Item active: { // the section that holds the keyboard
            let item = Window.activeFocusItem
            while (item && item.parent !== column) item = item.parent
            return item
        }
        property real activeHeight

        x: (root.width - width) / 2
        width: Math.min(root.width - 2 * Theme.Apart, 720)
        spacing: Theme.Tight
        onActiveChanged: activeHeight = active?.height ?? 0
        // A section that is opened at the lower edge comes into sight as a whole.
        onPositioningComplete: {
            if (active && active.height > activeHeight && active.height < root.height) root.show(active)
            activeHeight = active?.height ?? 0
        }
    }
}
