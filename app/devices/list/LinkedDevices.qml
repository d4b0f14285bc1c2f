pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core
import Quorvan.Devices
import Quorvan.Dialogs

// The staff devices of the account: link another, open one's rights, log some out.
Rectangle {
    color: Theme.page
    Component.onCompleted: linked.refresh()

    LinkedDevicesState { id: linked }

    ColumnLayout {
        anchors.fill: parent
        spacing: 0

        CustomAppBar {
            Layout.fillWidth: true
            title: qsTr("linkedDevices")
            backbuttonshowintablet: true
            leading: CustomBackButton { showOnDesktop: true }
            actions: [
                RefreshButton { busy: LinkedDeviceList.loading; onClicked: linked.refresh() },
                IconButton { iconName: "add"; text: qsTr("linkanotherdevice"); onClicked: linked.scanQR() },
                IconButton {
                    iconName: "filter_list"
                    text: qsTr("filter")
                    onClicked: Dialogs.childbottomsheet("LinkedFiltterBottomSheet")
                }
            ]
        }
        RowLayout {
            Layout.leftMargin: Theme.Apart
            Layout.rightMargin: Theme.Apart
            Layout.minimumHeight: 40
            z: 1 // the list would cover the foot of a ring
            visible: !cards.isEmpty

            Regular { Layout.fillWidth: true; text: qsTr("swipelogout"); size: Theme.Small; color: Theme.muted; start: true }
            MyButton {
                implicitHeight: 32
                text: linked.selectionMode ? qsTr("cancel") : qsTr("select")
                textsize: Theme.Body
                color: "transparent"
                textColor: Theme.accent
                onClicked: linked.selectionMode = !linked.selectionMode
            }
            MarkBox {
                visible: linked.selectionMode
                text: qsTr("selectall")
                checkState: linked.masterCheckboxState
                onClicked: linked.toggleAll()
            }
        }
        Shimmer {
            Layout.fillWidth: true
            Layout.fillHeight: true
            isLoading: cards.isEmpty && LinkedDeviceList.loading && !cards.isKnown

            ServerListView {
                id: cards
                anchors.fill: parent
                focus: true
                activeFocusOnTab: true
                list: LinkedDeviceList
                emptyImage: "assets/svg/linkdevicenew.svg"
                emptyText: qsTr("linkother")
                delegate: DeviceCard { devices: linked }
            }
            Regular {
                x: Theme.Apart
                y: parent.height / 2 + 100
                width: parent.width - 2 * x
                visible: cards.isEmpty && cards.isKnown
                text: qsTr("learnmore")
                size: Theme.Small
                color: Theme.accent
            }
        }
        FootBar {
            columnWidth: 448
            shown: linked.selectedIds.length > 0 || linked.isLoggingOut

            SwipeToConfirm {
                Layout.fillWidth: true
                text: qsTr("swipe")
                busy: linked.isLoggingOut
                onSwiped: linked.logOutMarked()
                onVisibleChanged: if (!visible && activeFocus) cards.forceActiveFocus()
            }
        }
    }
}
