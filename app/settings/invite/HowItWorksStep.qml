import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core

// A numbered step of an explanation.
Regular {
    id: root

    required property int number

    Layout.fillWidth: true
    Layout.minimumHeight: badge.height
    leftPadding: badge.width + Theme.Near
    size: Theme.Small
    color: Theme.muted
    start: true

    Rectangle {
        id: badge
        anchors.verticalCenter: parent.verticalCenter
        width: 20
        height: 20
        radius: 10
        color: Qt.alpha(Theme.accent, 0.2)

        Semibold { anchors.centerIn: parent; text: root.number; size: Theme.Small; color: Theme.accent }
    }
}
