pragma ComponentBehavior: Bound
import QtQuick
import Quorvan.Core

// Which slide of a carousel is shown.
Row {
    id: root

    required property int count
    required property int current

    spacing: Theme.Tight

    Repeater {
        model: root.count
        Rectangle {
            required property int index
            width: index === root.current ? 30 : 12
            height: 4
            radius: 2
            color: Theme.accent
            opacity: index === root.current ? 1 : 0.3

            Behavior on width { NumberAnimation { duration: 300 } }
        }
    }
}
