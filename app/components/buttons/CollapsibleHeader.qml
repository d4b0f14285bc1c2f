import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core

// The title of a section, pressed to open or close it. While it is closed, `summary` says what still counts.
Item {
    id: root

    property bool open: false
    property string title
    property string summary
    property string addText // while it is open, a "+" that does this
    signal toggled
    signal add

    Layout.fillWidth: true
    implicitHeight: 36

    // Placed by hand: a layout can miss the "+" when the section is opened and filled in one go.
    SimpleContainer {
        width: adding.visible ? adding.x - Theme.Tight : root.width
        height: root.height
        radius: Theme.FieldRadius
        color: "transparent"
        text: root.title
        onClicked: {
            DoubleClick.dropRest() // it would close what the first has opened, or take the keyboard from there
            root.toggled()
        }
        contentItem: RowLayout {
            spacing: Theme.Close

            Icon { name: root.open ? "expand_less" : "add"; size: 20; color: Theme.accent }
            Regular { Layout.fillWidth: true; text: root.title; fontWeight: 600; start: true; lines: 1 }
            Regular {
                Layout.maximumWidth: 0.6 * root.width
                visible: !root.open
                rightPadding: Theme.Near
                text: root.summary
                color: Theme.muted
                lines: 1
            }
        }
    }
    IconButton {
        id: adding
        anchors { right: parent.right; verticalCenter: parent.verticalCenter }
        visible: root.open && text !== ""
        size: 30
        iconName: "add"
        iconSize: 20
        iconColor: Theme.accent
        text: root.addText
        onClicked: root.add()
    }
}
