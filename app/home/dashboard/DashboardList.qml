import QtQuick
import Quorvan.Bills
import Quorvan.Business
import Quorvan.Components
import Quorvan.Core
import Quorvan.Home

// The keyboard rests on the new invoice; the arrows lead down through dues and bills.
KeyedList {
    id: root

    readonly property int businessId: Business.selectedBusiness.businessId

    model: rows.model
    delegate: DashboardRow {}
    footer: Item { width: ListView.view.width }
    bottomMargin: Theme.Near
    keyNavigationEnabled: false
    Keys.onUpPressed: currentIndex = rows.stopAfter(currentIndex, -1)
    Keys.onDownPressed: currentIndex = rows.stopAfter(currentIndex, 1)
    onBusinessIdChanged: { currentIndex = 0; positionViewAtBeginning() }

    DashboardRows { id: rows }
    NextPage { view: root; list: BillList; isWanted: rows.showsAllBills }
}
