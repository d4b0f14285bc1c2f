pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Layouts
import QtQuick.Templates as T
import Quorvan.Components
import Quorvan.Core
import Quorvan.Payments

// How the business stands with one party: its ledger, its bills by type, and its payments.
FocusScope {
    id: root

    property alias party: dashboard.party

    readonly property real leastListHeight: 200
    readonly property ServerListView list: tabs.children[dashboard.selectedIndex] as ServerListView

    Component.onCompleted: dashboard.open()
    onListChanged: if (Array.from(tabs.children).some(tab => tab.focus)) list.focus = true
    Keys.onLeftPressed: event => turn(event, -1)
    Keys.onRightPressed: event => turn(event, 1)

    function turn(event, step) {
        event.accepted = event.modifiers !== Qt.AltModifier // that is the way back
        if (event.accepted) select(Math.max(0, Math.min(tabs.count - 1, dashboard.selectedIndex + step)))
    }
    function select(index) {
        dashboard.select(index)
        list.forceActiveFocus()
    }

    RecoveryDashboardState { id: dashboard; isSeen: root.visible }

    Rectangle { anchors.fill: parent; color: Theme.page }
    CustomAppBar {
        id: bar
        width: parent.width
        title: qsTr("ledger")
        leading: CustomBackButton {}
        actions: RefreshButton { busy: dashboard.loading; onClicked: dashboard.account.refresh() }
    }
    // It scrolls only where the window is too short for both the figures and a list.
    Flickable {
        id: page

        readonly property bool isShort: height - tabs.y < root.leastListHeight

        anchors { fill: parent; topMargin: bar.height; bottomMargin: notice.height }
        contentHeight: isShort ? figures.height + height : height
        interactive: isShort
        boundsBehavior: Flickable.StopAtBounds
        clip: true
        T.ScrollBar.vertical: Scrollbar { id: scrollbar }

        LedgerFigures { id: figures; width: page.width; page: dashboard }
        TabChips {
            id: chips
            y: figures.height + Theme.Tight
            width: page.width
            current: dashboard.selectedIndex
            titles: Array.from([qsTr("sales"), qsTr("salereturn"), qsTr("purchase"), qsTr("purchasereturn")])
                .map((title, index) => `${title} (${dashboard.sums[index].count})`).concat([qsTr("paymenthistory")])
            onChosen: index => root.select(index)
        }
        StackLayout {
            id: tabs
            y: chips.y + chips.height
            width: page.width
            height: page.contentHeight - y
            currentIndex: dashboard.selectedIndex

            SaleRecoveryPage { list: dashboard.account.bills.sales; page: dashboard; focus: true }
            SaleRecoveryPage { list: dashboard.account.bills.saleReturns; page: dashboard }
            SaleRecoveryPage { list: dashboard.account.bills.purchases; page: dashboard }
            SaleRecoveryPage { list: dashboard.account.bills.purchaseReturns; page: dashboard }
            RecoveryPaymentHistory { list: dashboard.account.history }
        }
        // The figures leave before the list moves, and come back when it is at its top again.
        MouseArea {
            anchors.fill: tabs
            acceptedButtons: Qt.NoButton
            onWheel: wheel => {
                const goal = scrollbar.goal() // not where it is: that lags behind a wheel that keeps turning
                wheel.accepted = wheel.angleDelta.y < 0 ? page.isShort && goal < figures.height - 1
                                                        : goal > 0 && root.list.view.atYBeginning
                if (wheel.accepted) scrollbar.glideTo(goal - wheel.angleDelta.y * 0.8)
            }
        }
        Connections {
            target: root.list?.view ?? null
            function onCurrentIndexChanged() { scrollbar.glideTo(root.list.view.currentIndex > 0 ? figures.height : 0) }
        }
    }
    RetryNotice {
        id: notice

        readonly property var ledger: dashboard.account.ledger

        anchors.bottom: parent.bottom
        width: parent.width
        liesBelow: true
        shown: ledger.lastFailed
        busy: ledger.loading
        text: ledger.wasLoaded ? qsTr("ledgernotrefreshed") : qsTr("ledgernotloaded")
        onRetried: dashboard.account.refresh()
    }
}
