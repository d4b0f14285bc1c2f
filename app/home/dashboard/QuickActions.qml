pragma ComponentBehavior: Bound
import QtQuick
import Quorvan.Components
import Quorvan.Core
import Quorvan.Home

// What this device may do, four tiles to a row.
FocusScope {
    id: root

    readonly property int tile: Math.floor((grid.width - 3 * grid.spacing) / 4)
    readonly property bool offersNothing: !offered.invoiceCard && offered.quickActions.length === 0

    implicitHeight: grid.y + grid.height + Theme.Tight

    OfferedEntries { id: offered }
    SectionHeading { id: heading; width: parent.width; implicitHeight: 40; text: qsTr("quick_actions") }
    Flow {
        id: grid
        x: Theme.Apart
        y: heading.height + Theme.Tight
        width: root.width - 2 * x
        spacing: 10

        NewInvoiceCard {
            visible: !!offered.invoiceCard
            focus: !!offered.invoiceCard // not `visible`, which a page over it changes
            width: 2 * root.tile + grid.spacing
            onClicked: offered.open(offered.invoiceCard)
        }
        Repeater {
            model: offered.quickActions

            QuickActionCard {
                required property var modelData
                width: root.tile
                text: qsTr(modelData.label)
                iconName: modelData.icon
                onClicked: offered.open(modelData)
            }
        }
        Regular { width: grid.width; visible: root.offersNothing; text: qsTr("notauthorized"); color: Theme.muted; start: true }
    }
}
