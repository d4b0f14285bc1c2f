import Quorvan.Account
import Quorvan.Business
import Quorvan.Components
import Quorvan.Home
import Quorvan.Navigation

// The title row of the home: the selected business, and the way to the others.
CustomAppBar {
    id: root

    required property HomeState home
    readonly property bool isRoot: !PanelPageScope.pushed

    backbuttonshowintablet: !isRoot
    leading: CustomBackButton { visible: !root.isRoot; showOnDesktop: true }
    custom_title: BusinessTitle {}
    actions: [
        RefreshButton { busy: root.home.refreshing; onClicked: root.home.refresh() },
        AccountButton {},
        LogoutButton { visible: root.home.isOnlyWayOut }
    ]
}
