import QtQuick
import QtQuick.Layouts
import Quorvan.Bills
import Quorvan.Components
import Quorvan.Core

// One bill of a party, with what is paid and due of it.
ListCard {
    id: root

    required property var partyCard
    readonly property string detail: partyCard.walkInCustomer || partyCard.secondNumber
    signal payPressed

    implicitHeight: 100 + topInset + bottomInset
    Accessible.name: partyCard.key
    onClicked: SavedBills.openInvoice(partyCard.key)
    onPartyCardChanged: if (pay.focus && !partyCard.canBePaid) focus = true // the button goes

    GridLayout {
        anchors { fill: root.background; margins: Theme.Near; topMargin: Theme.Close; bottomMargin: Theme.Close }
        columns: 2
        rowSpacing: 0

        RowLayout {
            spacing: Theme.Close

            Semibold { Layout.fillWidth: true; Layout.maximumWidth: Math.ceil(implicitWidth); text: "#" + root.partyCard.number; start: true; lines: 1; elide: Text.ElideMiddle }
            BillBadge {
                text: root.partyCard.isPaid ? qsTr("billpaid") : root.partyCard.isDue ? qsTr("billdue") : qsTr("billcancelled")
                tint: root.partyCard.isPaid ? Theme.good : root.partyCard.isDue ? Theme.pending : Theme.danger
            }
            Item { Layout.fillWidth: true }
        }
        Semibold { Layout.alignment: Qt.AlignRight; text: Texts.fill(qsTr("cardtotal"), {amount: root.partyCard.total}) }
        Regular {
            Layout.fillWidth: true
            text: root.partyCard.date + (root.detail && ` · ${root.detail}`)
            size: Theme.Small
            color: Theme.muted
            start: true
            lines: 1
        }
        Regular {
            Layout.alignment: Qt.AlignRight
            text: root.partyCard.due && Texts.fill(root.partyCard.isOwedByShop ? qsTr("cardtopay") : qsTr("carddue"), {amount: root.partyCard.due})
            size: Theme.Small
            color: Theme.textIn(root.partyCard.isOwedByShop ? Theme.pending : Theme.danger, Theme.raised)
        }
        RowLayout {
            Layout.columnSpan: 2
            Layout.topMargin: Theme.Tight
            spacing: Theme.Close

            Rectangle {
                Layout.fillWidth: true
                implicitHeight: 32
                radius: 8
                color: Qt.alpha(Theme.muted, 0.12)

                RowLayout {
                    anchors { fill: parent; leftMargin: Theme.Close; rightMargin: Theme.Tight }
                    spacing: 2

                    Regular { Layout.fillWidth: true; text: `${root.partyCard.isOwedByShop ? qsTr("amountpaidout") : qsTr("receivedamount")} ₹${root.partyCard.received}`; size: Theme.Small; start: true; lines: 1; leastSize: 8 }
                    Regular { text: qsTr("view_bill"); size: Theme.Small; color: Theme.accent; fontWeight: 600 }
                    Icon { name: "chevron_right"; size: 18; color: Theme.accent }
                }
            }
            MyButton {
                id: pay
                visible: root.partyCard.canBePaid
                implicitHeight: 32
                leftPadding: Theme.Apart
                rightPadding: Theme.Apart
                radius: 8
                text: root.partyCard.isOwedByShop ? qsTr("pay") : qsTr("takepayment")
                textsize: Theme.Body
                onClicked: root.payPressed()
            }
        }
    }
}
