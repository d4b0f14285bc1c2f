pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core

// A click changes it.
ListCard {
    id: root

    property string name
    property string details
    signal deleteAsked

    width: ListView.view.width
    height: 64

    RowLayout {
        anchors { fill: parent; leftMargin: 2 * Theme.Apart; rightMargin: Theme.Far }

        Regular { Layout.fillWidth: true; text: root.name; fontWeight: Font.Bold; start: true; lines: 1 }
        Regular { text: root.details; color: Theme.muted }
        BinButton { onClicked: root.deleteAsked() }
    }
}
