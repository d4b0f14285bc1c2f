import QtQuick
import QtQuick.Templates as T
import Quorvan.Core

// What opens below a field, or above it where the window ends.
T.Popup {
    id: root

    property color borderColor: Theme.line
    property bool above: false

    y: above ? -height - Theme.Tight : parent.height + Theme.Tight
    width: parent.width
    padding: 1
    onAboutToShow: {
        const end = parent.mapToItem(null, 0, parent.height).y + height + Theme.Tight
        above = end > parent.Window.height && parent.mapToItem(null, 0, 0).y > height
    }

    background: Rectangle {
        radius: Theme.Close
        color: Theme.raised
        border.color: root.borderColor
    }
}
