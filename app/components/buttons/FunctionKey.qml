import QtQuick
import Quorvan.Components
import Quorvan.Core

// A function key that does what a press on its surroundings does, and its name, so that it can be found.
Rectangle {
    id: root

    required property int number
    property color ink: Theme.text
    signal pressed

    implicitWidth: name.implicitWidth + 12
    implicitHeight: 20
    radius: 5
    color: Qt.alpha(ink, 0.2)

    Regular { id: name; anchors.centerIn: parent; text: "F" + root.number; size: Theme.Small; color: root.ink }
    FrontKey { key: Qt.Key_F1 + root.number - 1; onPressed: root.pressed() }
}
