import QtQuick
import Quorvan.Components
import Quorvan.Core

// "Add", which stays where it is as the plus once something is there: each tap is one more. Number and minus come to its
// left, in a QuantityStepper of which it is the `plus`.
SimpleContainer {
    id: root

    required property bool counts

    implicitWidth: 44
    implicitHeight: 34
    leftPadding: 0
    rightPadding: 0
    radius: Theme.FieldRadius
    color: Theme.primaryColor
    bordercolor: Theme.darkMode ? Theme.line : color
    text: counts ? qsTr("onemore") : qsTr("add")
    contentItem: Regular {
        text: root.counts ? "+" : root.text
        size: root.counts ? Theme.Heading : 13
        fontWeight: Font.Bold
        color: Theme.textOn(root.color)
        lines: 1
    }
}
