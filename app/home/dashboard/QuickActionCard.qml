import QtQuick
import Quorvan.Components
import Quorvan.Core

// One tile of the quick actions.
SimpleContainer {
    id: root

    property alias iconName: tile.iconName

    implicitHeight: 90
    radius: 14
    color: Theme.raised
    bordercolor: Theme.edge

    Column {
        anchors.centerIn: parent
        width: parent.width - 2 * Theme.Tight
        spacing: 6

        IconTile { id: tile; anchors.horizontalCenter: parent.horizontalCenter; size: 36; iconSize: 18 }
        Regular { width: parent.width; text: root.text; size: Theme.Small; fontWeight: Font.Medium; wrapMode: Text.Wrap; lines: 2 }
    }
}
