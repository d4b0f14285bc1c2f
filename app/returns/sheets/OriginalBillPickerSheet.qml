pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core
import Quorvan.Returns

// Picks the sale from which goods come back, and answers with the key by which it is fetched.
SheetFrame {
    id: root

    property alias partyId: bills.partyId
    readonly property string alreadyReturned: bills.returnedNumber
        && Texts.fill(qsTr("alreadyreturned"), {number: bills.returnedNumber})

    title: qsTr("selectoriginalbill")

    OriginalBills {
        id: bills
        onStateChanged: if (loading) search.forceActiveFocus() // back from "Retry"
    }

    ListSearchField {
        id: search
        Layout.fillWidth: true
        hint: qsTr("searchoriginalbill")
        list: rows.view
        onSearched: text => bills.found.query = text
        onEntered: {
            if (list.currentIndex < 0 && !root.alreadyReturned) list.currentIndex = list.count === 1 ? 0 : bills.meantRow()
            list.take(Qt.Key_Return)
        }
    }
    Regular {
        Layout.fillWidth: true
        visible: root.alreadyReturned !== "" && rows.view.count > 0
        text: root.alreadyReturned
        color: Theme.textIn(Theme.alert, Theme.page)
        start: true
    }
    ServerListView {
        id: rows
        Layout.fillWidth: true
        Layout.preferredHeight: Math.max(180, 0.75 * root.Window.height - 140)
        list: bills
        model: bills.found
        emptyText: root.alreadyReturned || (root.partyId ? qsTr("nosalebillsofparty") : qsTr("nocashsalebills"))
        delegate: OriginalBillRow {
            required property string key

            width: ListView.view.width
            current: ListView.isCurrentItem
            onClicked: ThisPage.close(key)
        }
    }
}
