import QtQuick
import Quorvan.Bills
import Quorvan.Home
import Quorvan.Parties

// Makes the row of its kind.
Loader {
    id: root

    required property int index
    required property int kind
    required property var shown

    width: ListView.view.width
    onActiveFocusChanged: if (activeFocus && index >= 0) ListView.view.currentIndex = index
    sourceComponent: {
        switch (kind) {
        case DashboardRows.Actions: return actions
        case DashboardRows.DuesHeading: return duesHeading
        case DashboardRows.DuesState: return duesState
        case DashboardRows.Due: return dueRow
        case DashboardRows.BillsHeading: return billsHeading
        case DashboardRows.BillsState: return billsState
        default: return billRow
        }
    }

    // In Qt 6.4 a Loader refuses bound components, so these reach the record unbound.
    // qmllint disable unqualified
    Component { id: actions; QuickActions { focus: true } }
    Component { id: duesHeading; SectionHeading { text: qsTr("recoverylist") } }
    Component { id: duesState; ListStateRow { list: DuePartyList } }
    Component { id: dueRow; DueRow { focus: true; due: root.shown } }
    Component { id: billsHeading; SectionHeading { text: qsTr("Recent Invoices"); leadsToBills: true } }
    Component { id: billsState; ListStateRow { list: BillList } }
    Component { id: billRow; BillInvoiceCardWidget { focus: true; bill: root.shown } }
}
