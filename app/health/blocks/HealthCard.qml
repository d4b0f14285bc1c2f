import QtQuick
import Quorvan.Core
import Quorvan.Health

// What is put into it stands in a column, under its title if it has one.
Rectangle {
    id: root

    required property var block
    property string title: block.label
    property alias spacing: column.spacing
    readonly property real innerWidth: width - 2 * Theme.Near
    default property alias content: column.data

    implicitHeight: column.height + 2 * Theme.Near
    radius: Theme.BoxRadius
    color: HealthLook.cardColor
    border.color: HealthLook.dividerColor

    data: Column {
        id: column
        x: Theme.Near
        y: Theme.Near

        HealthLabel {
            width: root.innerWidth
            visible: text !== ""
            bottomPadding: Theme.Close
            text: root.title
            size: 11
            fontWeight: Font.Bold
        }
    }
}
