import QtQuick
import QtQuick.Layouts
import Quorvan.Core

// The box around a section of the invoice set-up.
Rectangle {
    id: root

    default property alias content: column.data

    Layout.fillWidth: true
    implicitHeight: column.implicitHeight + 2 * column.y
    radius: Theme.ButtonRadius
    color: Theme.page
    border.color: Theme.edge

    data: ColumnLayout {
        id: column
        x: Theme.Near
        y: Theme.Near
        width: root.width - 2 * x
        spacing: Theme.Close
    }
}
