import QtQuick
import QtQuick.Layouts
import Quorvan.Core
import Quorvan.Printing

// A PrinterLine in a box, for one that has buttons of its own. They go below it rather than leave it no room.
Rectangle {
    id: root

    property alias iconName: line.iconName
    property alias title: line.title
    property alias subtitle: line.subtitle
    property alias subtitleColor: line.subtitleColor
    property alias wraps: line.wraps
    property bool live: false
    default property alias buttons: buttons.data
    property alias below: below.data

    Layout.fillWidth: true
    implicitHeight: Math.max(56, content.implicitHeight + 2 * Theme.Close)
    radius: Theme.ButtonRadius
    color: live ? Qt.alpha(Theme.success, 0.1) : Qt.alpha(Theme.muted, 0.06)
    border.color: live ? Theme.success : Theme.edge

    GridLayout {
        id: content
        anchors { left: parent.left; leftMargin: Theme.Near; right: parent.right; rightMargin: Theme.Close; verticalCenter: parent.verticalCenter }
        columns: buttons.implicitWidth > width / 2 ? 1 : 2
        columnSpacing: Theme.Tight
        rowSpacing: 0

        PrinterLine {
            id: line
            Layout.fillWidth: true
            iconColor: root.live ? Theme.success : Theme.accent
        }
        RowLayout { id: buttons; Layout.fillWidth: false; Layout.alignment: Qt.AlignRight; spacing: Theme.Tight }
        RowLayout { id: below; Layout.fillWidth: true; Layout.columnSpan: content.columns; Layout.topMargin: visibleChildren.length > 0 ? Theme.Tight : 0 }
    }
}
