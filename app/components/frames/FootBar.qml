import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core

// What stays at the foot of a page, below its body, such as the button that saves. Messages appear above it.
Rectangle {
    id: root

    default property alias content: column.data
    property bool shown: true
    property bool isLined: false // against what is scrolled above
    property real columnWidth: 720 // at most
    readonly property real room: Math.min(width - 2 * Theme.Apart, columnWidth)

    Layout.fillWidth: true
    implicitHeight: shown ? column.implicitHeight + 2 * Theme.Near : 0
    visible: shown
    color: "transparent"
    Component.onCompleted: MessagePlace.add(root)
    Component.onDestruction: MessagePlace.remove(root)

    Rectangle { visible: root.isLined; width: root.width; height: 1; color: Theme.divider }
    ColumnLayout {
        id: column
        anchors.centerIn: parent
        width: root.room
        spacing: Theme.Close
    }
}
