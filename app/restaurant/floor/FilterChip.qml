import QtQuick
import Quorvan.Components
import Quorvan.Core
import Quorvan.Restaurant

// Narrows the floor to the tables of one state, in that state's colour.
StripChip {
    id: root

    required property FloorState floorState
    required property string key
    property color statusColor: Theme.muted
    readonly property bool isAll: key === "all"

    isOn: floorState?.tableFilter === key
    leftPadding: isAll ? Theme.Near : Theme.Far
    rightPadding: Theme.Near
    textsize: Theme.Small
    fontWeight: Font.Bold
    color: !isOn ? Theme.page : isAll ? Theme.accent : Qt.alpha(statusColor, 0.14)
    bordercolor: !isAll ? Qt.alpha(statusColor, 0.5) : isOn ? color : Theme.line
    textColor: !isOn ? Theme.muted : isAll ? Theme.textOn(color) : Theme.text
    onClicked: floorState.tableFilter = key

    // Drawn: the fonts have no green circle.
    Rectangle {
        x: 9
        y: (root.height - height) / 2
        width: 10
        height: 10
        radius: 5
        visible: !root.isAll
        color: root.statusColor
    }
}
