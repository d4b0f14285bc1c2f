import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core
import Quorvan.Payments

// The upper part of a party's page: who it is, its sums, and what can be done about its dues.
Column {
    id: root

    required property RecoveryDashboardState page
    readonly property var ledger: page.account.ledger

    GridLayout {
        x: Theme.Apart
        width: root.width - 2 * x
        columns: 2
        rowSpacing: Theme.Close
        columnSpacing: Theme.Close

        PartyCard {
            Layout.columnSpan: 2
            Layout.fillWidth: true
            name: root.page.partyName
            contactNumber: root.page.party.contactNumber
        }
        LedgerCard { caption: qsTr("ledgerpurchases"); sums: root.page.sums[2]; isLoading: root.ledger.loading }
        LedgerCard { caption: qsTr("ledgersales"); sums: root.page.sums[0]; isLoading: root.ledger.loading }
        LedgerCard { caption: qsTr("ledgerpurchasereturns"); sums: root.page.sums[3] }
        LedgerCard { caption: qsTr("ledgersalereturns"); sums: root.page.sums[1] }
        Rectangle {
            Layout.columnSpan: 2
            Layout.fillWidth: true
            implicitHeight: 54
            radius: Theme.ButtonRadius
            color: Qt.alpha(Theme.danger, 0.08)

            GridLayout {
                anchors { left: parent.left; right: parent.right; verticalCenter: parent.verticalCenter; margins: Theme.Near }
                columns: 2
                rowSpacing: 0

                Regular { Layout.fillWidth: true; text: qsTr("totalnetdue"); size: Theme.Small; color: Theme.textIn(Theme.danger, Theme.page); start: true; lines: 1 }
                Regular { Layout.alignment: Qt.AlignRight; text: qsTr("overdueinvoices"); size: Theme.Small; color: Theme.muted }
                Semibold {
                    Layout.fillWidth: true
                    text: "₹" + root.page.netDue
                    size: Theme.Title
                    color: Theme.textIn(Theme.danger, Theme.page)
                    start: true
                    lines: 1
                    leastSize: 8
                }
                Semibold { Layout.alignment: Qt.AlignRight; text: Texts.fill(qsTr("overduebills"), {count: root.page.overdueCount}) }
            }
        }
        Action { text: qsTr("sendreminder"); iconName: "notifications"; color: Theme.good; enabled: false }
        Action { text: root.page.paysOut ? qsTr("makepayment") : qsTr("collect_payment_form"); iconName: "payments"; onClicked: root.page.collect() }
    }

    component Action: MyButton {
        Layout.fillWidth: true
        Layout.preferredWidth: 1
        implicitHeight: 40
        textsize: Theme.Body
        isiconfirst: true
    }
}
