pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Layouts
import Quorvan.Core

// The frame of a table, an order or a ticket.
Rectangle {
    default property alias content: column.data

    implicitHeight: column.implicitHeight + 2 * Theme.Near
    radius: Theme.BoxRadius
    color: Theme.raised
    border.color: Theme.edge

    ColumnLayout { id: column; x: Theme.Near; y: Theme.Near; width: parent.width - 2 * x; spacing: Theme.Close }
}
