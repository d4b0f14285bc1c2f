pragma ComponentBehavior: Bound
import QtQuick
import Quorvan.Components
import Quorvan.Core

// A dot for each step: ticked when it is passed, large while it is shown, small until then.
Row {
    id: root

    required property int count
    required property int current
    required property real room

    objectName: "stepDots"
    height: 16
    spacing: Math.max(1, Math.min(Theme.Close, (room - 16 * count) / (count - 1)))
    Accessible.role: Accessible.ProgressBar
    Accessible.name: Texts.fill(qsTr("wizardstep"), {step: current + 1, count: count})

    Repeater {
        model: root.count

        Rectangle {
            id: dot

            required property int index
            readonly property bool isReached: index <= root.current

            y: (root.height - height) / 2
            width: isReached ? 16 : 10
            height: width
            radius: width / 2
            color: isReached ? Theme.accent : Theme.divider

            Behavior on width { NumberAnimation { duration: 250 } }
            Behavior on color { ColorAnimation { duration: 250 } }
            Icon { anchors.centerIn: parent; visible: dot.index < root.current; name: "check"; size: 10; color: Theme.textOn(Theme.accent) }
        }
    }
}
