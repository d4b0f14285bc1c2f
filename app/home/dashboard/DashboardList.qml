import QtQuick
import Quorvan.Business
import Quorvan.Components
import Quorvan.Core
import Quorvan.Home

// The keyboard rests on the new invoice; the arrows lead down through dues and bills.
KeyedList {
    readonly property int businessId: Business.selectedBusiness.businessId

    model: rows.model
    delegate: DashboardRow {}
    bottomMargin: Theme.Near
    keyNavigationEnabled: false
    Keys.onUpPressed: currentIndex = rows.stopAfter(currentIndex, -1)
    Keys.onDownPressed: currentIndex = rows.stopAfter(currentIndex, 1)
    onBusinessIdChanged: { currentIndex = 0; positionViewAtBeginning() }

    DashboardRows { id: rows }
}
