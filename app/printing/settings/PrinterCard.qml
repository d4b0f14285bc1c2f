import QtQuick
import QtQuick.Layouts
import Quorvan.Core
import Quorvan.Printing

// A PrinterLine in a box, for one that has buttons of its own.
Rectangle {
    id: root

    property alias iconName: line.iconName
    property alias title: line.title
    property alias subtitle: line.subtitle
    property alias subtitleColor: line.subtitleColor
    property alias wraps: line.wraps
    property bool live: false
    default property alias trailing: line.data

    Layout.fillWidth: true
    implicitHeight: Math.max(56, line.implicitHeight + 2 * Theme.Close)
    radius: Theme.ButtonRadius
    color: live ? Qt.alpha(Theme.success, 0.1) : Qt.alpha(Theme.muted, 0.06)
    border.color: live ? Theme.success : Theme.divider

    PrinterLine {
        id: line
        anchors { fill: parent; leftMargin: Theme.Near; rightMargin: Theme.Close }
        iconColor: root.live ? Theme.success : Theme.accent
    }
}
