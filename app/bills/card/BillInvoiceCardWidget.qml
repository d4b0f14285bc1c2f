import QtQuick
import QtQuick.Layouts
import Quorvan.Bills
import Quorvan.Components
import Quorvan.Core

// One bill of a list; a published one opens. `bill` is the row's `card`.
ListCard {
    id: root

    required property var bill
    readonly property string name: bill.name || qsTr("walkinparty")

    implicitHeight: 106 + topInset + bottomInset
    pressable: bill.isPublished
    Accessible.name: name + " " + bill.number
    onClicked: if (pressable) SavedBills.openInvoice(bill.orderId)

    RowLayout {
        anchors { top: root.background.top; bottom: line.top; left: line.left; right: line.right }
        spacing: 10

        InitialTile { name: root.name }
        ColumnLayout {
            spacing: 0

            Regular { Layout.fillWidth: true; text: root.name; size: Theme.Small; fontWeight: Font.Bold; start: true; lines: 1 }
            Regular { Layout.fillWidth: true; visible: text !== ""; text: root.bill.contactNumber; size: Theme.Small; start: true; lines: 1 }
            Regular { Layout.fillWidth: true; text: root.bill.date; size: Theme.Small; color: Theme.muted; start: true; lines: 1 }
        }
        ColumnLayout {
            spacing: Theme.Tight

            Semibold {
                Layout.alignment: Qt.AlignRight
                text: Texts.fill(root.bill.isReturn ? qsTr("cardreturn") : qsTr("cardtotal"), {amount: root.bill.total})
                color: Theme.accent
            }
            BillBadge {
                Layout.alignment: Qt.AlignRight
                visible: root.bill.due !== ""
                text: Texts.fill(root.bill.isOwedByShop ? qsTr("cardtopay") : qsTr("carddue"), {amount: root.bill.due})
                tint: root.bill.isOwedByShop ? Theme.pending : Theme.alert
            }
        }
    }
    Rectangle {
        id: line
        anchors { left: root.background.left; right: root.background.right; bottom: root.background.bottom
                  leftMargin: Theme.Near; rightMargin: Theme.Near; bottomMargin: 38 }
        height: 1
        color: Qt.alpha(Theme.accent, 0.2)
    }
    Item {
        anchors { top: line.bottom; bottom: root.background.bottom; left: line.left; right: line.right }

        Rectangle {
            anchors.verticalCenter: parent.verticalCenter
            visible: root.bill.isPublished
            width: Math.min(number.implicitWidth + 2 * Theme.Near, parent.width - 40)
            height: 25
            radius: 8
            color: Qt.alpha(Theme.muted, 0.12)

            Semibold { id: number; anchors.fill: parent; text: "#" + root.bill.number; lines: 1 }
        }
        BillBadge {
            anchors.verticalCenter: parent.verticalCenter
            visible: root.bill.isDraft
            text: qsTr("draftestimate")
            tint: Theme.pending
        }
        BillBadge { anchors.verticalCenter: parent.verticalCenter; visible: root.bill.isCancel; text: qsTr("cardcancelled"); tint: Theme.danger }
        Rectangle {
            anchors { right: parent.right; verticalCenter: parent.verticalCenter }
            visible: root.bill.isPublished
            width: 25
            height: 25
            radius: 6
            color: Qt.alpha(Theme.good, 0.2)

            Icon { anchors.centerIn: parent; name: "visibility"; size: 16; color: Theme.textIn(Theme.good, Theme.raised) }
        }
    }
}
