pragma ComponentBehavior: Bound
import QtQuick
import Quorvan.Components
import Quorvan.Payments

// A party's bills of one type.
ServerListView {
    id: root

    required property RecoveryDashboardState page

    delegate: PartyBillRow {
        width: ListView.view.width
        onPayPressed: root.page.pay(partyCard.billId)
    }
}
