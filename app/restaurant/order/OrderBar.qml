import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core
import Quorvan.Restaurant

// The totals of an order, over the buttons that send it and end it.
FootBar {
    id: root

    required property OrderWatch order
    signal keyboardReturned // from a quantity, whose field goes with its line
    signal uncovered // by a sheet that has closed by itself

    color: Theme.raised
    isLined: true
    columnWidth: width

    // Else a dish that was sent, and is not shown, is ordered again. Down here it shifts no row under a finger.
    RetryNotice {
        Layout.fillWidth: true
        isField: true
        shown: RestaurantProvider.kitchenDisplay.lastFailed || RestaurantProvider.tableList.lastFailed
        text: qsTr("ordernotrefreshed")
        busy: RestaurantProvider.kitchenDisplay.loading || RestaurantProvider.tableList.loading
        onRetried: RestaurantProvider.refresh()
    }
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
        SendButton {
            Layout.fillWidth: true
            Layout.preferredWidth: 3
            label: qsTr("ordersendtokot")
            isSending: root.order.sendingKot
            textsize: Theme.Body
            fontWeight: Font.Bold
            focusPolicy: Qt.TabFocus
            onClicked: {
                if (!activeFocus) root.keyboardReturned()
                // A ticket that is on its way, or sent again, asks for no note. The Enter for it would order a dish.
                if (root.order.frozen.count > 0) DoubleClick.dropLateKey(1000)
                root.order.sendToKot().then(isUncovered => { if (isUncovered) root?.uncovered() })
            }
        }
    }
}
