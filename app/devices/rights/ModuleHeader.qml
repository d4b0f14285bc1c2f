import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core

// A module with its switch.
Rectangle {
    id: root

    property string name
    property string image
    property string statusLine
    property bool isOn
    property bool isPinned // over its own rows
    signal changed(bool on)
    signal reached // by the keyboard

    height: 68
    radius: Theme.BoxRadius
    color: Theme.raised
    border.color: isPinned ? Theme.line : Theme.edge

    MouseArea { anchors.fill: parent; hoverEnabled: true } // keeps the mouse from the rows that pass beneath
    Rectangle { z: -1; y: 3; width: parent.width; height: parent.height; radius: parent.radius; visible: root.isPinned; color: Qt.alpha(Theme.muted, 0.2) }
    RowLayout {
        anchors { fill: parent; leftMargin: Theme.Near; rightMargin: Theme.Near }
        spacing: Theme.Near

        IconTile {
            size: 44
            iconName: picture.status === Image.Ready ? "" : "apps"

            Picture { id: picture; anchors.centerIn: parent; width: 28; height: 28; image: root.image; cover: false; fallbackIcon: "" }
        }
        ColumnLayout {
            spacing: 0

            Semibold { Layout.fillWidth: true; text: root.name; start: true; lines: 1 }
            Regular { Layout.fillWidth: true; text: root.statusLine; size: Theme.Small; color: Theme.muted; start: true; lines: 1 }
        }
        CustomToggleSwitch {
            text: root.name
            value: root.isOn
            onChanged: on => root.changed(on)
            onVisualFocusChanged: if (visualFocus) root.reached()
        }
    }
}
