pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core
import Quorvan.Restaurant

// What a guest has ordered, and how far the kitchen is with it.
CardBox {
    id: root

    required property int guestId
    required property string title
    signal opened

    GuestWatch { id: watch; guestId: root.guestId }
    OrderWatch { id: order; guestId: root.guestId }
    RowLayout {
        Regular { Layout.fillWidth: true; text: root.title; size: Theme.Title; fontWeight: Font.Bold; start: true }
        OrderBadge { visible: watch.guest.isBillRequested; text: qsTr("orderrequested"); tone: RestaurantLook.waiting }
        Semibold { text: order.sentTotal; size: Theme.Title }
    }
    Repeater {
        model: watch.lines

        SentLine { isCancellable: order.cancelsLines; onCancelled: lineId => order.cancelLine(lineId) }
    }
    UnreadLines { guest: watch.guest }
    RowLayout {
        MyButton { Layout.fillWidth: true; implicitWidth: 140; implicitHeight: 40; text: qsTr("orderlines"); textsize: Theme.Body; onClicked: root.opened() }
        TableBillButton { Layout.fillWidth: true; implicitWidth: 140; implicitHeight: 40; guestId: root.guestId }
    }
}
