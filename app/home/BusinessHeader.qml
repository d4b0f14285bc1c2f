import QtQuick
import QtQuick.Layouts
import Quorvan.Account
import Quorvan.Business
import Quorvan.Components
import Quorvan.Core
import Quorvan.Dialogs
import Quorvan.Home
import Quorvan.Navigation

// The title row of the home: the selected business, and the way to the others.
CustomAppBar {
    id: root

    required property HomeState home
    readonly property bool isRoot: !PanelPageScope.pushed

    function showChangeBusinessSheet() { Dialogs.showAdaptiveSheet("BusinessSwitcher", {}, true, false) }

    showsBackBox: PanelNavigationProvider.canGoBack // it closes the page in the other pane
    backbuttonshowintablet: !isRoot
    leading: CustomBackButton { visible: !root.isRoot; showOnDesktop: true }
    custom_title: SimpleContainer {
        id: title
        Layout.fillWidth: true
        padding: Theme.Tight
        radius: Theme.ButtonRadius
        focusPolicy: Qt.TabFocus
        text: (Business.selectedBusiness.bussinessName || qsTr("selectbusiness")).toUpperCase()
        onClicked: root.showChangeBusinessSheet()

        contentItem: RowLayout {
            spacing: Theme.Close

            Avatar {
                visible: Business.selectedBusiness.businessId !== 0
                size: 38
                color: Theme.userColor(1)
                name: Business.selectedBusiness.bussinessName
                image: Business.selectedBusiness.bussinessLogo
            }
            ColumnLayout {
                spacing: 0

                Semibold { Layout.fillWidth: true; text: title.text; color: Theme.accent; start: true; lines: 1 }
                Regular {
                    Layout.fillWidth: true
                    visible: text !== ""
                    text: Business.selectedBusiness.address1
                    size: Theme.Tiny
                    start: true
                    lines: 1
                }
            }
            Icon { name: "keyboard_arrow_down"; size: 30; color: Theme.muted }
        }
    }
    actions: [
        LogoutButton { visible: root.home.body !== HomeState.Content },
        RefreshButton { busy: root.home.refreshing; onClicked: root.home.refresh() },
        AccountButton {}
    ]
}
