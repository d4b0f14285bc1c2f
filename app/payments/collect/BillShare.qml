import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core
import Quorvan.Payments

// One of several bills that are paid at once, with its amount.
RowLayout {
    id: root

    required property PayRecoveryState payment
    required property var bill

    spacing: Theme.Near

    ColumnLayout {
        Layout.alignment: Qt.AlignTop
        Layout.topMargin: Theme.Tight
        spacing: 0

        Semibold { Layout.fillWidth: true; text: root.bill?.name ?? ""; start: true; lines: 1 }
        Regular {
            Layout.fillWidth: true
            text: Texts.fill(qsTr("lastpaid"), {amount: root.bill?.lastPaid ?? ""})
            size: Theme.Small
            color: Theme.muted
            start: true
            lines: 1
        }
    }
    RupeeField {
        Layout.preferredWidth: 160
        payment: root.payment
        billId: root.bill?.billId ?? 0
        Accessible.name: root.bill?.name ?? ""
    }
}
