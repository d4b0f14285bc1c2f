import QtQuick
import QtQuick.Layouts
import QtQuick.Templates as T
import Quorvan.Components
import Quorvan.Core

// A column in the middle, no wider than is good to read, that scrolls where it is too long.
Flickable {
    id: root

    property int margin: Theme.Apart
    property alias spacing: column.spacing
    default property alias content: column.data

    contentHeight: column.height + Theme.Apart
    boundsBehavior: Flickable.StopAtBounds
    clip: true
    Keys.onPressed: event => scrollbar.take(event)
    T.ScrollBar.vertical: Scrollbar { id: scrollbar }

    flickableData: ColumnLayout {
        id: column
        x: (root.width - width) / 2
        width: Math.min(root.width - 2 * root.margin, 720)
        spacing: Theme.Apart
    }
}
