import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core

// The title of a section, pressed to open or close it. While it is closed, `summary` says what still counts.
RowLayout {
    id: root

    property bool open: false
    property string title
    property string summary
    property string addText // while it is open, a "+" that does this
    signal toggled
    signal add

    spacing: Theme.Tight

    SimpleContainer {
        Layout.fillWidth: true
        implicitHeight: 36
        radius: Theme.FieldRadius
        color: "transparent"
        text: root.title
        onClicked: root.toggled()
        contentItem: RowLayout {
            spacing: Theme.Close

            Icon { name: root.open ? "expand_less" : "add"; size: 20; color: Theme.accent }
            Regular { Layout.fillWidth: true; text: root.title; fontWeight: 600; start: true; lines: 1 }
            Regular { visible: !root.open; rightPadding: Theme.Near; text: root.summary; color: Theme.muted; lines: 1 }
        }
    }
    IconButton {
        visible: root.open && text !== ""
        size: 30
        iconName: "add"
        iconSize: 20
        iconColor: Theme.accent
        text: root.addText
        onClicked: root.add()
    }
}
