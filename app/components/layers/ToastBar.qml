import QtQuick
import Quorvan.Components
import Quorvan.Core

// A line of text at the bottom of the window. What lies beneath it can still be pressed.
Rectangle {
    id: root

    property alias text: label.text
    property alias start: label.start

    width: Math.min(implicitWidth, parent ? parent.width : 0)
    implicitWidth: label.implicitWidth + 2 * label.x
    implicitHeight: label.height + 20

    Regular {
        id: label
        color: Theme.textOn(root.color)
        x: 16
        width: root.width - 2 * x
        anchors.verticalCenter: parent.verticalCenter
        maximumLineCount: 5
        elide: Text.ElideRight
    }

    Accessible.role: Accessible.AlertMessage
    Accessible.name: text
}
