import QtQuick
import QtQuick.Templates as T
import Quorvan.Components
import Quorvan.Core

// The scrolling column of an editor. What is put inside gives itself `width: parent.width`.
Flickable {
    id: root

    default property alias sections: column.data

    function follow(item) { scrollbar.follow(item) }

    contentHeight: column.height + Theme.Apart
    flickableDirection: Flickable.VerticalFlick
    boundsBehavior: Flickable.StopAtBounds
    clip: true
    T.ScrollBar.vertical: Scrollbar { id: scrollbar }

    Column {
        id: column
        x: (root.width - width) / 2
        width: Math.min(root.width - 2 * Theme.Apart, 720)
        spacing: Theme.Tight
    }
    OpenedSection { column: column; scrollbar: scrollbar }
}
