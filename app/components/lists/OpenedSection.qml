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
            const grows = height > root.before && height < root.scrollbar.list.height
            if (grows) soon.restart()
            root.before = height
        }
    }
    Timer { id: soon; interval: 0; onTriggered: if (root.section) root.scrollbar.reveal(root.section) }
}
