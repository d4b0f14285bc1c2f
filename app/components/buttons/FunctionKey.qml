import QtQuick
import Quorvan.Components
import Quorvan.Core

// A function key that does what a press on its surroundings does, and its name, so that it can be found. It lies in
// their words, at the end of the line; without room for its name it still works.
Rectangle {
    id: root

    required property int number
    property color ink: Theme.text
    signal pressed

    anchors { right: parent?.right; verticalCenter: parent?.verticalCenter }
    opacity: parent?.implicitWidth + Theme.Close < x ? 1 : 0
    implicitWidth: name.implicitWidth + 12
    implicitHeight: 20
    radius: 5
    color: Qt.alpha(ink, 0.2)

    Regular { id: name; anchors.centerIn: parent; text: "F" + root.number; size: Theme.Small; color: root.ink }
    FrontKey { key: Qt.Key_F1 + root.number - 1; onPressed: root.pressed() }
}
