import QtQuick
import Quorvan.Components
import Quorvan.Core
import Quorvan.Restaurant

// Requests or settles a guest's bill, once he has one. While he has unsent lines, it says so instead.
OutlineButton {
    property alias guestId: order.guestId

    visible: order.hasBill
    opacity: order.hasUnsentLines ? 0.7 : 1
    bordercolor: Theme.accent
    textColor: Theme.accent
    textsize: Theme.Body
    fontWeight: Font.Bold
    text: order.requestsBill ? qsTr("orderrequestbill") : qsTr("ordersettlebill")
    onClicked: order.settleTableBill()

    OrderWatch { id: order }
}
