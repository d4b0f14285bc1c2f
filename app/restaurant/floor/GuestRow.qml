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
    property bool isMerged: false // his table, with others: each may have a Guest - A
    readonly property string name: isMerged ? `${order.guestLabel} • ${order.tableName}` : order.guestLabel
    readonly property bool isOpen: floorState?.selectedGuestId === guestId

    OrderWatch { id: order; guestId: root.guestId }
    SimpleContainer {
        Layout.fillWidth: true
        padding: Theme.Close
        topPadding: 3
        bottomPadding: 3
        radius: Theme.ButtonRadius
        bordercolor: root.isOpen ? Theme.accent : Theme.divider
        borderWidth: root.isOpen ? 2 : 1
        text: root.name
        onClicked: root.floorState.selectSubBill(root.guestId)

        contentItem: Summary {
            name: root.name
            total: order.sentTotal
            badge: order.hasUnsentLines ? qsTr("orderunsent") : root.isBillRequested ? qsTr("orderrequested") : ""
            tone: order.hasUnsentLines ? Theme.danger : RestaurantLook.waiting
        }
    }
    BinButton { text: qsTr("floorremoveguest"); onClicked: root.floorState.removeGuest(root.guestId) }

    // There is always room for the badge and for a longer sum: a row that grew would move the next one under the finger.
    component Summary: Item {
        id: summary

        property alias name: label.text
        property alias total: sum.text
        property alias badge: pill.text
        property alias tone: pill.tone
        readonly property real badgeRoom: pill.implicitHeight + 2

        implicitHeight: label.implicitHeight + badgeRoom

        Regular {
            id: label
            anchors { left: parent.left; right: sum.left; rightMargin: Theme.Tight }
            y: pill.visible ? 0 : summary.badgeRoom / 2
            size: 13
            start: true
        }
        Semibold {
            id: sum
            anchors { right: parent.right; verticalCenter: label.verticalCenter }
            width: Math.max(56, implicitWidth)
            horizontalAlignment: Text.AlignRight
            size: 13
        }
        OrderBadge { id: pill; anchors.bottom: parent.bottom; visible: text !== "" }
    }
}
