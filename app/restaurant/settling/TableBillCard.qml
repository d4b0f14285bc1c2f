import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core
import Quorvan.Restaurant

// A bill that waits for its money. `bill` is the row's `card`. To press the card is to press "Settle".
ListCard {
    id: root

    required property var bill
    readonly property color statusColor: bill.isPaid ? Theme.success : bill.isPartial ? RestaurantLook.waiting : Theme.danger
    signal viewBill
    signal settle

    implicitHeight: column.implicitHeight + 2 * Theme.Near + topInset + bottomInset
    Accessible.name: bill.title + " " + bill.subtitle
    pressable: !bill.isSettled
    onClicked: if (pressable) settle()

    ColumnLayout {
        id: column
        anchors { fill: root.background; margins: Theme.Near }
        spacing: Theme.Tight

        RowLayout {
            spacing: Theme.Near

            ColumnLayout {
                Layout.alignment: Qt.AlignTop
                spacing: Theme.Tight

                Semibold { Layout.fillWidth: true; text: root.bill.title; size: Theme.Title; start: true; lines: 2; wrapMode: Text.Wrap }
                Regular { Layout.fillWidth: true; visible: text !== ""; text: root.bill.subtitle; start: true; lines: 1 }
                Tag { text: root.bill.status; color: Theme.textIn(root.statusColor, Theme.raised) }
            }
            ColumnLayout {
                Layout.fillWidth: false
                Layout.alignment: Qt.AlignTop
                spacing: Theme.Close

                Pill {
                    text: qsTr("view_bill")
                    color: "transparent"
                    bordercolor: Theme.accent
                    textColor: Theme.accent
                    onClicked: root.viewBill()
                }
                Pill { visible: root.pressable; text: qsTr("Settle"); onClicked: root.settle() }
            }
        }
        Rectangle { Layout.fillWidth: true; Layout.topMargin: Theme.Tight; implicitHeight: 1; color: Theme.divider }
        SettleFigure { label: qsTr("pendingtotal"); amount: root.bill.total }
        SettleFigure { label: qsTr("pendingpaid"); amount: root.bill.paid; color: Theme.textIn(Theme.success, Theme.raised) }
        SettleFigure {
            label: root.bill.isSettled ? qsTr("pendingsettled") : qsTr("pendingdue")
            amount: root.bill.due
            color: root.bill.isSettled ? Theme.textIn(Theme.success, Theme.raised) : Theme.accent
            size: Theme.Heading
        }
    }

    component Pill: MyButton {
        implicitWidth: 104
        implicitHeight: 34
        radius: 17
        textsize: Theme.Body
    }
}
