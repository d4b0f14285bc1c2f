import QtQuick
import Quorvan.Account
import Quorvan.Business
import Quorvan.Components
import Quorvan.Navigation
import Quorvan.Restaurant
import Quorvan.Server

// The title row of a screen that stays open all day, and may be a staff device's only one.
CustomAppBar {
    id: root

    required property ListLoader list
    readonly property bool isOnlyScreen: PanelPageScope.page?.layer === PanelPage.Home

    leading: CustomBackButton { visible: !root.isOnlyScreen }
    showsCustomTitle: isOnlyScreen && Business.hasOthers
    custom_title: BusinessTitle { subtitle: root.title }
    actions: [
        RefreshButton { busy: root.list.loading; onClicked: RestaurantProvider.refresh() },
        AccountButton { visible: root.isOnlyScreen },
        LogoutButton { visible: root.isOnlyScreen }
    ]
    Component.onCompleted: RestaurantProvider.refresh()
}
