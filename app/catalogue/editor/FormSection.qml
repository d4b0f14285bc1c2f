import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core

// A part of the editor that is folded away until it is wanted.
ColumnLayout {
    id: root

    property alias title: header.title
    property alias summary: header.summary
    property bool open: false
    property bool isFaulty: false
    default property alias content: content.data

    spacing: Theme.Tight

    Rectangle { Layout.fillWidth: true; implicitHeight: 1; color: Theme.divider }
    CollapsibleHeader { id: header; open: root.open; onToggled: root.open = !root.open }
    ColumnLayout { id: content; visible: root.open; spacing: Theme.Near }
}
