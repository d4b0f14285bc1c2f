import QtQuick
import Quorvan.Bills
import Quorvan.Components
import Quorvan.Core
import Quorvan.Dialogs
import Quorvan.Restaurant

// The requested table bills that wait for their money.
FocusScope {
    Component.onCompleted: RestaurantProvider.pendingBills.refreshSettlements()

    BillsInLine { id: line }
    Rectangle { anchors.fill: parent; color: Theme.page }
    CustomAppBar {
        id: bar
        width: parent.width
        title: qsTr("settleamount")
        leading: CustomBackButton {}
        actions: RefreshButton { list: RestaurantProvider.pendingBills }
    }
    ServerListView {
        id: list
        anchors { fill: parent; topMargin: bar.height + Theme.Tight }
        focus: true
        list: RestaurantProvider.pendingBills
        model: line.rows
        delegate: TableBillCard {
            required property var card
            required property string orderId
            required property int bussinessId
            required property double balanceDueValue
            required property string whose

            width: ListView.view.width
            bill: card
            onViewBill: SavedBills.openInvoice(orderId)
            onSettle: Dialogs.showAdaptiveSheet("SettleBillSheet", {orderId: orderId, businessId: bussinessId, amountDue: balanceDueValue, whose: whose},
                                                true, false)
        }
    }
    JustMoved { anchors.fill: list; rows: line.rows }
}
