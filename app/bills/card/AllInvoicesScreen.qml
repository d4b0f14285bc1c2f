import QtQuick
import Quorvan.Bills
import Quorvan.Components
import Quorvan.Core

// All bills of the business, for a window whose home has room for only a few.
FocusScope {
    Rectangle { anchors.fill: parent; color: Theme.page }
    CustomAppBar {
        id: bar
        width: parent.width
        title: qsTr("allinvoices")
        backbuttonshowintablet: true
        leading: CustomBackButton { showOnDesktop: true }
        actions: RefreshButton { list: BillList }
    }
    ServerListView {
        anchors { fill: parent; topMargin: bar.height }
        focus: true
        list: BillList
        emptyText: qsTr("nobillsyet")
        delegate: BillInvoiceCardWidget {
            required property var card
            width: ListView.view.width
            bill: card
        }
    }
}
