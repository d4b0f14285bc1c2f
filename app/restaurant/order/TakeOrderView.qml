import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core
import Quorvan.Dialogs
import Quorvan.Restaurant
import Quorvan.Stock

// Takes the order of one guest: the menu beside his lines, or one of the two where it is narrow. Whoever shows it
// takes it away on `closed`, which also comes when the guest has left.
FocusScope {
    id: root

    property int guestId
    property bool showsLines: false
    readonly property bool isWide: width >= 720
    signal closed

    function restKeyboard() { menu.visible ? menu.rest() : lines.forceActiveFocus() }

    onGuestIdChanged: { showsLines = false; RestaurantProvider.kitchenDisplay.refresh() }

    OrderWatch { id: guestOrder; guestId: root.guestId }
    GuestWatch { id: seated; guestId: root.guestId }
    Timer {
        interval: 0
        running: seated.hasLeft
        onTriggered: { Messages.showSnackBar(qsTr("orderguestleft")); root.closed() }
    }

    Rectangle { anchors.fill: parent; color: Theme.page }
    ColumnLayout {
        anchors.fill: parent
        spacing: 0

        RowLayout {
            Layout.leftMargin: Theme.Apart
            Layout.rightMargin: Theme.Close
            Layout.minimumHeight: 56
            Layout.fillHeight: false
            spacing: Theme.Close

            Regular {
                Layout.fillWidth: true
                text: guestOrder.tableName && `${guestOrder.tableName} • ${guestOrder.guestLabel}`
                size: Theme.Title
                fontWeight: Font.Bold
                start: true
                lines: 1
                Accessible.role: Accessible.Heading
            }
            OrderBadge { visible: seated.guest.isBillRequested; text: qsTr("orderrequested"); tone: RestaurantLook.waiting }
            RefreshButton { list: Stock }
            IconButton { iconName: "close"; text: qsTr("close"); onClicked: root.closed() }
        }
        RowLayout {
            visible: !root.isWide
            spacing: 0

            Tab { text: qsTr("ordermenu"); isOn: !root.showsLines; onClicked: { root.showsLines = false; menu.rest() } }
            Tab { text: qsTr("orderlines"); isOn: root.showsLines; onClicked: root.showsLines = true }
        }
        Rectangle { Layout.fillWidth: true; implicitHeight: 1; color: Theme.divider }
        RowLayout {
            spacing: 0

            MenuPane {
                id: menu
                Layout.fillWidth: true
                Layout.fillHeight: true
                visible: root.isWide || !root.showsLines
                focus: true
                order: guestOrder
            }
            Rectangle { Layout.fillHeight: true; implicitWidth: 1; visible: root.isWide; color: Theme.divider }
            OrderPane {
                id: lines
                Layout.fillWidth: !root.isWide
                Layout.fillHeight: true
                Layout.preferredWidth: Math.min(440, root.width * 0.45)
                visible: root.isWide || root.showsLines
                order: guestOrder
                sent: seated
                onKeyboardReturned: root.restKeyboard()
            }
        }
        // Else a dish that was sent, and is not shown, is ordered again. Down here it shifts no row under a finger.
        RetryNotice {
            Layout.fillWidth: true
            Layout.preferredHeight: 44
            visible: RestaurantProvider.kitchenDisplay.lastFailed || RestaurantProvider.tableList.lastFailed
            text: qsTr("ordernotrefreshed")
            busy: RestaurantProvider.kitchenDisplay.loading || RestaurantProvider.tableList.loading
            onRetried: RestaurantProvider.refresh()
        }
        OrderBar { Layout.fillWidth: true; order: guestOrder; onKeyboardReturned: root.restKeyboard() }
    }

    component Tab: MyButton {
        id: tab
        property bool isOn

        Layout.fillWidth: true
        Layout.preferredWidth: 1
        implicitHeight: 40
        radius: 0
        color: "transparent"
        textColor: isOn ? Theme.accent : Theme.muted
        textsize: Theme.Body
        fontWeight: Font.Bold
        Accessible.role: Accessible.PageTab

        Rectangle { y: tab.height - height; width: tab.width; height: 2; visible: tab.isOn; color: Theme.accent }
    }
}
