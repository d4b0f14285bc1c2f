import QtQuick
import Quorvan.Components
import Quorvan.Core
import Quorvan.Onboarding

// A step of the timeline, and the line to the next.
Item {
    id: root

    required property int status
    property alias title: title.text
    property alias description: description.text
    property bool isSuspended: false
    property bool isLast: false

    readonly property color faint: Qt.alpha(Theme.divider, 0.4)
    readonly property var look: status === BusinessReview.Done ? {icon: "check", fill: Theme.success}
        : status === BusinessReview.Pending ? {icon: "fiber_manual_record", fill: faint, ink: Theme.muted}
        : isSuspended ? {icon: "block", fill: Theme.alert}
        : {icon: "hourglass_empty", fill: Theme.pending}

    width: parent.width
    height: texts.height + (isLast ? 0 : Theme.Near)

    Rectangle { visible: !root.isLast; x: 11; y: mark.height; width: 2; height: root.height - y; color: root.faint }
    Rectangle {
        id: mark
        width: 24
        height: 24
        radius: 12
        color: root.look.fill

        Icon { anchors.centerIn: parent; name: root.look.icon; size: 12; color: root.look.ink ?? Theme.textOn(root.look.fill) }
    }
    Column {
        id: texts
        x: mark.width + Theme.Near
        width: root.width - x

        Semibold { id: title; width: parent.width; size: 13; start: true }
        Regular { id: description; width: parent.width; size: 11; color: Theme.muted; start: true }
    }
}
