import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core
import Quorvan.Restaurant

// A line that the waiter can't change any more, and what has become of it.
RowLayout {
    id: root

    required property string name
    required property real qty
    required property string totalText
    property bool isCancelled: false
    property alias status: badge.text
    property alias tone: badge.tone

    spacing: Theme.Close

    Regular {
        Layout.fillWidth: true
        Layout.minimumHeight: 30
        text: `${root.qty} × ${root.name}`
        font.strikeout: root.isCancelled
        color: root.isCancelled ? Theme.muted : Theme.text
        start: true
    }
    OrderBadge { id: badge; opacity: text ? 1 : 0 }
    Semibold {
        Layout.minimumWidth: 64
        horizontalAlignment: Text.AlignRight
        text: root.totalText
        font.strikeout: root.isCancelled
        color: root.isCancelled ? Theme.muted : Theme.text
    }
}
