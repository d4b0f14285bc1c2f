pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Layouts
import QtQuick.Templates as T
import Quorvan.Components
import Quorvan.Core
import Quorvan.Restaurant

// A guest's lines: the unsent ones, a ticket that the server has not confirmed, and those that it has.
Flickable {
    id: root

    required property OrderWatch order
    required property GuestWatch sent
    signal keyboardReturned

    function focusQuantity(line) {
        const row = unsent.itemAt(line) as DishRow
        contentY = Math.max(0, Math.min(row.y, contentHeight - height))
        row.nextItemInFocusChain().forceActiveFocus(Qt.TabFocusReason) // its quantity
    }

    contentHeight: column.implicitHeight + Theme.Near
    clip: true
    boundsBehavior: Flickable.StopAtBounds
    T.ScrollBar.vertical: Scrollbar {}

    Regular {
        width: root.width
        height: root.height
        visible: !root.order.hasUnsentLines && root.sent.lines.count === 0 && !RestaurantProvider.kitchenDisplay.lastFailed
        text: qsTr("ordernothingyet")
        color: Theme.muted
    }
    ColumnLayout {
        id: column
        x: Theme.Apart
        width: root.width - 2 * x
        spacing: 6

        Heading { visible: root.order.lines.count > 0; text: qsTr("orderunsent") }
        Repeater {
            id: unsent
            model: root.order.lines

            DishRow { Layout.fillWidth: true; order: root.order; isOnMenu: false; onKeyboardReturned: root.keyboardReturned() }
        }
        Heading { visible: root.order.frozen.count > 0; text: qsTr("orderonitsway") }
        Repeater {
            model: root.order.frozen

            FixedLine {
                status: root.order.sendingKot ? qsTr("ordersending") : qsTr("orderunconfirmed")
                tone: root.order.sendingKot ? Theme.muted : Theme.danger
            }
        }
        Heading { visible: root.sent.lines.count > 0; text: qsTr("kotsentitems") }
        Repeater {
            model: root.sent.lines

            SentLine {
                isCancellable: root.order.cancelsLines
                onCancelled: lineId => { root.keyboardReturned(); root.order.cancelLine(lineId) } // its button goes
            }
        }
        UnreadLines { guest: root.sent.guest }
    }

    component Heading: Regular {
        Layout.topMargin: Theme.Near
        size: 11
        fontWeight: Font.Bold
        color: Theme.muted
    }
}
