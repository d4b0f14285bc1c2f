import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core

// A row of a menu or of settings: an icon, its `text` over a subtitle, and at the end such a thing as a switch. The
// arrow keys lead from row to row.
SimpleContainer {
    id: root

    property string iconName
    property int imageheight: 22
    property string subtitle
    property alias trailing: trailing.data

    function moveOn(forward) {
        const next = nextItemInFocusChain(forward) as SettingsWidget
        next?.forceActiveFocus(forward ? Qt.TabFocusReason : Qt.BacktabFocusReason)
    }

    implicitHeight: row.implicitHeight + 2 * Theme.Close
    radius: Theme.ButtonRadius
    z: visualFocus ? 1 : 0 // the next row would cover the foot of the ring
    Keys.onUpPressed: moveOn(false)
    Keys.onDownPressed: moveOn(true)

    RowLayout {
        id: row
        anchors { fill: parent; margins: Theme.Close }
        spacing: Theme.Near

        IconTile { visible: root.iconName !== ""; iconName: root.iconName; iconSize: root.imageheight }
        ColumnLayout {
            spacing: 0

            Regular { Layout.fillWidth: true; text: root.text; fontWeight: Font.Medium; start: true; wrapMode: Text.Wrap; lines: 2 }
            Regular { Layout.fillWidth: true; visible: text !== ""; text: root.subtitle; size: Theme.Small; color: Theme.muted; start: true }
        }
        RowLayout { id: trailing }
    }
}
