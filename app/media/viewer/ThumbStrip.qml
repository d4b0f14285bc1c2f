pragma ComponentBehavior: Bound
import QtQuick
import Quorvan.Components
import Quorvan.Core
import Quorvan.Media

// One thumbnail for each entry. A click shows the entry, or deletes the one that is shown.
Flickable {
    id: root

    required property PictureViewState viewer

    // With half of its neighbours, so that those can be clicked next.
    function showCurrent() {
        const step = 48 + row.spacing
        const left = row.leftPadding + (viewer.currentIndex - 0.5) * step
        contentX = Math.max(0, Math.min(Math.max(contentX, left + 2 * step - width), left, contentWidth - width))
    }

    implicitHeight: 62
    contentWidth: row.width
    boundsBehavior: Flickable.StopAtBounds
    clip: true

    Connections {
        target: root.viewer
        function onChanged() { root.showCurrent() }
    }
    Row {
        id: row
        y: 7
        leftPadding: Theme.Close
        rightPadding: Theme.Close
        spacing: 6

        Repeater {
            model: root.viewer.entries

            EntryThumb {
                required property int index

                isCurrent: entry === root.viewer.current
                onClicked: {
                    DoubleClick.dropRest()
                    if (isCurrent) root.viewer.deleteEntry(index)
                    else root.viewer.goToPage(index)
                }
            }
        }
    }
}
