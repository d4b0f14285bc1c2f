import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core

// The frame of a bill's line: name, amount and the ways to remove it. The card itself can hold the keyboard: there no
// digit does any harm, and Delete removes the line.
Slidable {
    id: root

    property string name
    property string amount // empty: it has no price yet
    default property alias details: column.data
    property bool isNear: true // farther off, it shows nothing and costs next to nothing
    readonly property bool holdsKeyboard: activeFocus || controls.activeFocus
    signal removed

    extentRatio: 0.25
    onSwiped: removed()
    Keys.onDeletePressed: event => { if (!event.isAutoRepeat) removed() }
    actions: SlidableAction {
        radius: Theme.ButtonRadius
        iconName: "delete"
        text: qsTr("delete")
        color: Theme.danger
        iconColor: Theme.textOn(color)
        onClicked: root.removed()
    }

    Rectangle {
        id: frame
        width: parent.width
        height: controls.height
        radius: Theme.ButtonRadius
        color: Qt.alpha(Theme.muted, 0.06)
        border.color: root.holdsKeyboard ? Theme.accent : Qt.alpha(Theme.muted, 0.16)
    }
    FocusScope {
        id: controls
        parent: root.isNear ? frame.parent : null // hidden ones cost, too: Qt 6.8 goes through them for each new line
        width: root.width
        height: column.implicitHeight + 14

        ColumnLayout {
            id: column
            x: Theme.Near
            y: 6
            width: parent.width - x - Theme.Close
            spacing: 2

            RowLayout {
                spacing: Theme.Tight

                Regular {
                    Layout.fillWidth: true
                    text: root.name
                    size: Theme.Title
                    fontWeight: 600
                    start: true
                    lines: 3
                    wrapMode: Text.Wrap
                }
                Semibold {
                    Layout.alignment: Qt.AlignTop
                    Layout.preferredHeight: removal.height
                    text: root.amount && "₹" + root.amount
                    size: 15
                    lines: 1
                }
                Item { implicitWidth: removal.width; implicitHeight: removal.height }
            }
        }
        // Last, so that Tab comes to it after all that changes the line.
        IconButton {
            id: removal
            x: parent.width - width - 6
            y: column.y
            size: 26
            iconName: "close"
            iconSize: 16
            iconColor: Theme.muted
            text: qsTr("remove")
            onClicked: root.removed()
        }
    }
}
