import QtQuick
import Quorvan.Components
import Quorvan.Core
import Quorvan.Restaurant

// Requests or settles a guest's bill, once he has one. While he has unsent lines, it says so instead.
OutlineButton {
    property alias guestId: order.guestId

    visible: order.hasBill
    bordercolor: order.hasUnsentLines ? Theme.line : Theme.accent
    textColor: order.hasUnsentLines ? Theme.muted : Theme.accent
    textsize: Theme.Body
    fontWeight: Font.Bold
    text: order.requestsBill ? qsTr("orderrequestbill") : qsTr("ordersettlebill")
    onClicked: order.settleTableBill()

    OrderWatch { id: order }
}
