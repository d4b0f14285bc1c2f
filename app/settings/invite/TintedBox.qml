import QtQuick
import QtQuick.Layouts
import Quorvan.Core

// A column on a box with a touch of its colour.
Rectangle {
    id: root

    property color tint: Theme.accent
    default property alias content: column.data

    Layout.fillWidth: true
    implicitHeight: column.implicitHeight + 2 * Theme.Apart
    radius: Theme.BoxRadius
    color: Qt.alpha(tint, 0.07)

    data: ColumnLayout {
        id: column
        anchors { left: root.left; right: root.right; top: root.top; margins: Theme.Apart }
        spacing: Theme.Near
    }
}
