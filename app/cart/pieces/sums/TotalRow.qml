import QtQuick
import Quorvan.Components
import Quorvan.Core

// A figure of the bill and its name. A bold one stands on a card.
Rectangle {
    id: root

    property string label
    property string amount
    property bool bold: false

    implicitHeight: bold ? 44 : 36
    radius: Theme.ButtonRadius
    color: bold ? Qt.alpha(Theme.accent, 0.1) : "transparent"

    Regular {
        anchors { left: parent.left; leftMargin: Theme.Near; right: figure.left; verticalCenter: parent.verticalCenter }
        text: root.label
        size: root.bold ? Theme.Title : Theme.Body
        fontWeight: root.bold ? Font.ExtraBold : Font.Normal
        start: true
        lines: 1
    }
    Semibold {
        id: figure
        anchors { right: parent.right; rightMargin: Theme.Near; verticalCenter: parent.verticalCenter }
        text: "₹ " + root.amount
        size: root.bold ? Theme.Title : 15
        fontWeight: root.bold ? Font.ExtraBold : Font.Bold
    }
}
