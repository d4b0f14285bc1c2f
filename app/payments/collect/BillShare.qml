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

        Semibold { Layout.fillWidth: true; text: "#" + (root.bill?.number ?? ""); start: true; lines: 1; elide: Text.ElideMiddle }
        Detail { visible: text !== ""; text: root.bill?.secondNumber ?? "" }
        Detail { text: Texts.fill(qsTr("lastpaid"), {amount: root.bill?.lastPaid ?? ""}) }
    }
    RupeeField {
        Layout.preferredWidth: 160
        payment: root.payment
        billId: root.bill?.billId ?? 0
        Accessible.name: root.bill?.number ?? ""
    }

    component Detail: Regular {
        Layout.fillWidth: true
        size: Theme.Small
        color: Theme.muted
        start: true
        lines: 1
    }
}
