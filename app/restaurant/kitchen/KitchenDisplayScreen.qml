pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core
import Quorvan.Navigation
import Quorvan.Restaurant

// What the kitchen has to cook: three lanes, or one at a time where it is narrow.
Rectangle {
    id: root

    readonly property bool isWide: width >= 760
    readonly property bool isRoot: PanelPageScope.page?.pushed === false

    // As a root it takes all the width that the main screen gives, and leaves the usual one behind.
    function setRootWidth(width) { if (isRoot && !PanelNavigationProvider.canPop) PanelNavigationProvider.masterPaneWidth = width }

    color: Theme.page
    Component.onCompleted: setRootWidth(Infinity)

    Connections {
        target: root.ThisPage.page
        function onClosed() { root.setRootWidth(0) }
    }
    ColumnLayout {
        anchors.fill: parent
        spacing: 0

        LiveAppBar { Layout.fillWidth: true; title: qsTr("Kitchen"); list: RestaurantProvider.kitchenDisplay }
        CustomTabBar { id: tabs; Layout.fillWidth: true; visible: !root.isWide; titles: [pending.heading, preparing.heading, ready.heading] }
        ArrowScope {
            Layout.fillWidth: true
            Layout.fillHeight: true
            focus: true

            ListStates {
                id: listStates
                anchors.fill: parent
                list: RestaurantProvider.kitchenDisplay
                isEmpty: pending.count + preparing.count + ready.count === 0
                emptyText: qsTr("kitchennothing")
            }
            RowLayout {
                anchors { fill: parent; margins: Theme.Near; topMargin: listStates.noticeHeight + Theme.Close }
                visible: !listStates.isEmpty
                spacing: Theme.Near

                KitchenLane {
                    id: pending
                    visible: root.isWide || tabs.current === 0
                    status: KitchenStatus.Pending
                    title: qsTr("kitchenpending")
                    showsTitle: root.isWide
                    action: qsTr("kitchenstart")
                    tone: Theme.danger
                }
                KitchenLane {
                    id: preparing
                    visible: root.isWide || tabs.current === 1
                    status: KitchenStatus.Preparing
                    title: qsTr("kitchenpreparing")
                    showsTitle: root.isWide
                    action: qsTr("kitchenmarkready")
                    tone: Theme.accent
                }
                KitchenLane {
                    id: ready
                    visible: root.isWide || tabs.current === 2
                    status: KitchenStatus.Ready
                    title: qsTr("orderlineready")
                    showsTitle: root.isWide
                    action: qsTr("kitchenmarkserved")
                    tone: Theme.success
                }
            }
        }
    }
}
