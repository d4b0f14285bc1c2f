pragma ComponentBehavior: Bound
import QtQuick
import Quorvan.Components
import Quorvan.Core
import Quorvan.Restaurant

// The table bills that the server has not confirmed. Each stays until it is known what has become of it, also when
// its guest has left.
Column {
    id: root

    Repeater {
        model: TableBills.unconfirmed

        RetryNotice {
            id: notice
            required property int guestId
            required property string whose
            required property bool paid

            width: root.width
            text: Texts.fill(paid ? qsTr("tablecashunconfirmed") : qsTr("tablerequestunconfirmed"), {whose: whose})
            action: qsTr("tryagain")
            onRetried: order.settleTableBill()

            OrderWatch { id: order; guestId: notice.guestId }
        }
    }
}
