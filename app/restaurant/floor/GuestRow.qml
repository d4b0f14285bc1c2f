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

    OrderWatch { id: guestOrder; guestId: root.guestId }
    SimpleContainer {
        Layout.fillWidth: true
        padding: Theme.Close
        topPadding: 3
        bottomPadding: 3
        radius: Theme.ButtonRadius
        bordercolor: root.isOpen ? Theme.accent : Theme.divider
        borderWidth: root.isOpen ? 2 : 1
        text: guestOrder.guestLabel
        onClicked: root.floorState.selectSubBill(root.guestId)

        contentItem: Summary { order: guestOrder; isBillRequested: root.isBillRequested }
    }
    BinButton { text: qsTr("floorremoveguest"); onClicked: root.floorState.removeGuest(root.guestId) }

    // There is always room for the badge and for a longer sum: a row that grew would move the next one under the finger.
    component Summary: Item {
        id: summary

        required property OrderWatch order
        required property bool isBillRequested
        readonly property real badgeRoom: badge.implicitHeight + 2

        implicitHeight: name.implicitHeight + badgeRoom

        Regular {
            id: name
            anchors { left: parent.left; right: total.left; rightMargin: Theme.Tight }
            y: badge.visible ? 0 : summary.badgeRoom / 2
            text: summary.order.guestLabel
            size: 13
            start: true
        }
        Semibold {
            id: total
            anchors { right: parent.right; verticalCenter: name.verticalCenter }
            width: Math.max(56, implicitWidth)
            horizontalAlignment: Text.AlignRight
            text: summary.order.sentTotal
            size: 13
        }
        OrderBadge {
            id: badge
            anchors.bottom: parent.bottom
            visible: summary.order.hasUnsentLines || summary.isBillRequested
            text: summary.order.hasUnsentLines ? qsTr("orderunsent") : qsTr("orderrequested")
            tone: summary.order.hasUnsentLines ? Theme.danger : RestaurantLook.waiting
        }
    }
}
