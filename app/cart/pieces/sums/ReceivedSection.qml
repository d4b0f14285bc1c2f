import QtQuick
import QtQuick.Layouts
import Quorvan.Cart
import Quorvan.Components
import Quorvan.Core

// What the customer has paid, and what is left. It counts only while the section is open.
ColumnLayout {
    id: root

    required property DraftTotals totals

    spacing: 2

    CollapsibleHeader {
        id: header
        title: qsTr("billreceived")
        open: root.totals.receivedEnabled
        onToggled: {
            root.totals.receivedEnabled = !open
            if (open) amount.forceActiveFocus(Qt.TabFocusReason)
        }
    }
    RowLayout {
        visible: header.open

        Regular { Layout.fillWidth: true; leftPadding: Theme.Near; text: header.title; start: true }
        AmountField {
            id: amount
            value: root.totals.received
            Accessible.name: header.title
            onEdited: text => root.totals.received = text
        }
    }
    TotalRow {
        Layout.fillWidth: true
        visible: header.open
        label: qsTr("billbalance")
        amount: root.totals.balance
    }
}
