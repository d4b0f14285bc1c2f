import QtQuick
import Quorvan.Components

// Brings a section of a long column into sight as a whole when it is opened at the lower edge: the one that holds the
// keyboard and grows.
Item {
    id: root

    required property Item column
    required property Scrollbar scrollbar

    readonly property Item section: {
        let item = Window.activeFocusItem
        while (item && item.parent !== column) item = item.parent
        return item
    }
    property real before

    onSectionChanged: before = section?.height ?? 0
    Connections {
        target: root.section
        function onHeightChanged() {
            const height = root.section.height
            const list = root.scrollbar.list
            const top = root.section.mapToItem(list.contentItem, 0, 0).y
            if (height > root.before && height < list.height) root.scrollbar.show(top, top + height)
            root.before = height
        }
    }
}
