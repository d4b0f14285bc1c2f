import QtQuick
import QtQuick.Layouts
import Quorvan.Core

// A column on a box with an edge.
Rectangle {
    id: root

    default property alias content: column.data

    Layout.fillWidth: true
    implicitHeight: column.implicitHeight
    radius: Theme.BoxRadius
    color: Theme.raised
    border.color: Theme.edge

    data: ColumnLayout { id: column; width: root.width; spacing: 0 }
}
