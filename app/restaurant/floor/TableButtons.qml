import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core
import Quorvan.Restaurant

// What can be done with a table.
RowLayout {
    id: root

    property FloorState floorState
    property int tableId
    property bool isMerged
    property bool takesGuests

    spacing: 0

    MyButton {
        Layout.fillWidth: true
        Layout.rightMargin: Theme.Tight
        implicitHeight: 36
        leftPadding: Theme.Tight
        rightPadding: Theme.Tight
        isQuiet: !root.takesGuests
        text: qsTr("flooraddguest")
        textsize: 13
        onClicked: root.floorState.addGuest(root.tableId)
    }
    IconButton { size: 36; iconName: "call_merge"; text: qsTr("floormerge"); onClicked: root.floorState.mergeTables(root.tableId) }
    IconButton { size: 36; visible: root.isMerged; iconName: "call_split"; text: qsTr("floorunmerge"); onClicked: root.floorState.unmergeTable(root.tableId) }
}
