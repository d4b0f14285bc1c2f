import QtQuick
import QtQuick.Templates as T
import Quorvan.Components
import Quorvan.Core
import Quorvan.Health

// The page of one tab. It is filled when it is first looked at, and keeps its place from then on.
Flickable {
    id: root

    required property var page
    required property bool isCurrent
    property bool wasCurrent: false
    readonly property alias scrollbar: scrollbar

    visible: isCurrent
    boundsBehavior: Flickable.StopAtBounds
    clip: true
    T.ScrollBar.vertical: Scrollbar { id: scrollbar }
    Component.onCompleted: wasCurrent = isCurrent
    onIsCurrentChanged: if (isCurrent) wasCurrent = true

    // While new figures are laid out the page is shorter for a moment, which would throw it to its top.
    Binding on contentHeight { value: blocks.y + blocks.height + Theme.Apart; delayed: true }

    BlockGrid {
        id: blocks
        x: Math.max(Theme.Apart, Math.round((root.width - 760) / 2))
        y: Theme.Close
        width: root.width - 2 * x
        block: root.wasCurrent ? root.page : undefined
    }
}
