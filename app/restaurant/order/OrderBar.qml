import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core
import Quorvan.Restaurant

// The totals of an order, over the buttons that send it and end it.
Rectangle {
    id: root

    required property OrderWatch order
    signal keyboardReturned // from a quantity, whose field goes with its line

    implicitHeight: notice.height + column.implicitHeight + 2 * Theme.Near
    color: Theme.raised
    onVisibleChanged: if (visible) MessagePlace.bar = root
    Component.onCompleted: if (visible) MessagePlace.bar = root

    // Else a dish that was sent, and is not shown, is ordered again. Down here it shifts no row under a finger.
    RetryNotice {
        id: notice
        width: parent.width
        shown: RestaurantProvider.kitchenDisplay.lastFailed || RestaurantProvider.tableList.lastFailed
        text: qsTr("ordernotrefreshed")
        busy: RestaurantProvider.kitchenDisplay.loading || RestaurantProvider.tableList.loading
        onRetried: RestaurantProvider.refresh()
    }
    Rectangle { width: parent.width; height: 1; color: Theme.divider }
    ColumnLayout {
        id: column
        anchors { fill: parent; margins: Theme.Apart; topMargin: notice.height + Theme.Near; bottomMargin: Theme.Near }
        spacing: Theme.Close

        Regular {
            Layout.fillWidth: true
            visible: root.order.frozen.count > 0 && !root.order.sendingKot
            text: qsTr("ordersendagain")
            size: Theme.Small
            color: Theme.textIn(Theme.danger, Theme.raised)
            start: true
        }
        RowLayout {
            Regular {
                Layout.fillWidth: true
                text: Texts.fill(qsTr("ordersenttotal"), {amount: root.order.sentTotal})
                color: Theme.muted
                start: true
                lines: 1
            }
            Semibold {
                visible: root.order.hasUnsentLines
                text: Texts.fill(qsTr("orderunsenttotal"), {count: root.order.unsentPortions, amount: root.order.unsentTotal})
            }
        }
        RowLayout {
            spacing: Theme.Close

            TableBillButton { Layout.fillWidth: true; Layout.preferredWidth: 2; guestId: root.order.guestId }
            // It stays where it is while it sends, and so does the keyboard.
            MyButton {
                Layout.fillWidth: true
                Layout.preferredWidth: 3
                color: root.order.sendingKot ? "transparent" : Theme.primaryColor
                text: root.order.sendingKot ? "" : qsTr("ordersendtokot")
                textsize: Theme.Body
                fontWeight: Font.Bold
                focusPolicy: Qt.TabFocus
                onClicked: {
                    if (!activeFocus) root.keyboardReturned()
                    root.order.sendToKot()
                }

                Loading { anchors.centerIn: parent; visible: root.order.sendingKot; size: 24 }
            }
        }
    }
}
