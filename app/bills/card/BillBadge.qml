import QtQuick
import Quorvan.Components
import Quorvan.Core

// A word or an amount on a tinted pill.
Rectangle {
    id: root

    property alias text: label.text
    required property color tint

    implicitWidth: label.implicitWidth + 2 * 10
    implicitHeight: 22
    radius: height / 2
    color: Qt.alpha(tint, 0.1)
    border.color: Qt.alpha(tint, 0.6)

    Regular { id: label; anchors.centerIn: parent; size: Theme.Small; color: Theme.textIn(root.tint, Theme.raised) }
}
