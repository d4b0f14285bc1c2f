import QtQuick
import Quorvan.Components
import Quorvan.Core

// Sends a ticket. It stays where it is while it sends, and so does the keyboard.
MyButton {
    id: root

    required property string label
    required property bool isSending

    color: isSending ? "transparent" : Theme.primaryColor
    text: isSending ? "" : label

    Loading { anchors.centerIn: parent; visible: root.isSending; size: 24 }
}
