import QtQuick
import Quorvan.Account
import Quorvan.Business
import Quorvan.Components
import Quorvan.Navigation
import Quorvan.Restaurant
import Quorvan.Server

// The title row of a screen that stays open all day, and may be a staff device's only one. It says when what
// is shown below may be old, unless the view of `list` says so itself.
Column {
    id: root

    property alias title: bar.title
    required property ListLoader list
    readonly property bool isOnlyScreen: PanelPageScope.page?.layer === PanelPage.Home
    readonly property bool isLive: LiveChannel.isConnected || connecting.running

    Component.onCompleted: RestaurantProvider.refresh()

    // At the start the lists may be faster than the channel.
    Timer { id: connecting; interval: 2000; running: true }
    CustomAppBar {
        id: bar
        width: root.width
        showsBackBox: !root.isOnlyScreen || PanelNavigationProvider.canGoBack // it closes the page in the other pane
        leading: CustomBackButton { visible: !root.isOnlyScreen }
        showsCustomTitle: root.isOnlyScreen && Business.hasOthers
        custom_title: BusinessTitle { subtitle: root.title }
        actions: [
            RefreshButton { busy: root.list.loading; onClicked: RestaurantProvider.refresh() },
            AccountButton { visible: root.isOnlyScreen },
            LogoutButton { visible: root.isOnlyScreen }
        ]
    }
    RetryNotice {
        width: root.width
        // The floor, too, has its lines and totals from the kitchen display.
        shown: root.list.wasLoaded && !root.list.lastFailed && (!root.isLive || RestaurantProvider.kitchenDisplay.lastFailed)
        text: RestaurantProvider.kitchenDisplay.lastFailed ? qsTr("listnotrefreshed") : qsTr("restaurantnotlive")
        busy: root.list.loading
        onRetried: RestaurantProvider.refresh()
    }
}
