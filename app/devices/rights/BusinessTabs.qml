pragma ComponentBehavior: Bound
import QtQuick
import Quorvan.Components
import Quorvan.Core
import Quorvan.Devices

// The block that stays at the top of the permission page: whose rights are shown below it.
Rectangle {
    id: root

    required property PermissionPageState rights

    height: chips.count > 0 ? 76 : 30
    color: Theme.page

    MouseArea { anchors.fill: parent; hoverEnabled: true } // keeps the mouse from the rows that pass beneath
    Semibold { height: 28; text: qsTr("accesscontrol"); size: Theme.Title }
    ChipStrip {
        id: tabs
        y: 29
        width: parent.width
        visible: chips.count > 0

        Repeater {
            id: chips
            model: root.rights.businessNames

            StripChip {
                required property int index
                required property string modelData

                strip: tabs
                text: modelData || qsTr("business")
                isOn: index === root.rights.tab
                onIsOnChanged: if (isOn) tabs.scrollTo(x + (width - tabs.width) / 2)
                onClicked: root.rights.tab = index
            }
        }
    }
}
