import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core
import Quorvan.Restaurant

// A guest at his table, with his running total. A click opens his order.
RowLayout {
    id: root

    required property int guestId
    required property bool isBillRequested
    property FloorState floorState
    readonly property bool isOpen: floorState?.selectedGuestId === guestId

    OrderWatch { id: order; guestId: root.guestId }
    SimpleContainer {
        Layout.fillWidth: true
        padding: Theme.Close
        radius: Theme.ButtonRadius
        bordercolor: root.isOpen ? Theme.accent : Theme.divider
        borderWidth: root.isOpen ? 2 : 1
        text: order.guestLabel
        onClicked: root.floorState.selectSubBill(root.guestId)

        contentItem: ColumnLayout {
            spacing: Theme.Tight

            RowLayout {
                Regular { Layout.fillWidth: true; text: order.guestLabel; size: 13; start: true }
                Semibold { text: order.sentTotal; size: 13 }
            }
            OrderBadge { visible: root.isBillRequested; text: qsTr("orderrequested"); tone: RestaurantLook.waiting }
            OrderBadge { visible: order.hasUnsentLines; text: qsTr("orderunsent"); tone: Theme.danger }
        }
    }
    BinButton { text: qsTr("floorremoveguest"); onClicked: root.floorState.removeGuest(root.guestId) }
}
