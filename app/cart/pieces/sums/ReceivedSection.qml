import QtQuick
import QtQuick.Layouts
import Quorvan.Business
import Quorvan.Cart
import Quorvan.Components
import Quorvan.Core

// What the customer has paid, and what is left. It counts only while the section is open.
ColumnLayout {
    id: root

    required property BillDraft draft
    required property DraftTotals totals
    property bool inCash: false // for a UPI code asks for the rest

    spacing: 2

    RowLayout {
        spacing: Theme.Close

        CollapsibleHeader {
            id: header
            title: qsTr("billreceived")
            open: root.totals.receivedEnabled
            onToggled: {
                root.totals.receivedEnabled = !open
                if (!open) return
                amount.forceActiveFocus(Qt.TabFocusReason)
                TillSettings.paymentMethods.loadOnce() // they are shown just above
            }
        }
        // Nobody else may owe.
        CustomeCheckbox {
            Layout.rightMargin: Theme.Near
            visible: root.draft.selectedParty.partyId !== 0
            label: qsTr("paidinfull")
            value: root.totals.isPaidInFull
            onChanged: isPaid => {
                DoubleClick.dropSecondTap() // he would owe it all again
                root.totals.isPaidInFull = isPaid
            }
        }
    }
    RowLayout {
        visible: header.open

        AmountLabel {
            id: label
            field: amount
            Layout.fillWidth: true
            leftPadding: Theme.Near
            text: root.inCash ? qsTr("receivedincash") : header.title
        }
        AmountField {
            id: amount
            value: root.totals.received
            Accessible.name: label.text
            onEdited: text => root.totals.received = text
        }
    }
    TotalRow {
        Layout.fillWidth: true
        visible: header.open
        label: root.totals.change ? qsTr("changetogive") : qsTr("billbalance")
        amount: root.totals.change || root.totals.balance
    }
}
