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

    // Number and width in one go: else a ticket is laid out for a width that it never gets.
    readonly property var lanes: {
        const room = width - 2 * Theme.Near
        return width >= 760 ? {isWide: true, width: (room - 2 * Theme.Near) / 3} : {isWide: false, width: room}
    }
    readonly property bool isRoot: PanelPageScope.page?.pushed === false

    // As a root it takes all the width that the main screen gives, and leaves the usual one behind.
    function setRootWidth(width) { if (isRoot && !PanelNavigationProvider.canPop) PanelNavigationProvider.masterPaneWidth = width }

    color: Theme.page
    Component.onCompleted: setRootWidth(Infinity)

    Connections {
        target: root.ThisPage.page
        function onClosed() { root.setRootWidth(0) }
    }
    KitchenReading { isShown: root.visible }
    ColumnLayout {
        anchors { fill: parent; bottomMargin: notice.height }
        spacing: 0

        LiveAppBar { Layout.fillWidth: true; title: qsTr("Kitchen"); list: RestaurantProvider.kitchenDisplay }
        CustomTabBar { id: tabs; Layout.fillWidth: true; visible: !root.lanes.isWide; titles: [pending.heading, preparing.heading, ready.heading] }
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
            Row {
                anchors { fill: parent; margins: Theme.Near; topMargin: Theme.Close; bottomMargin: Theme.Near + listStates.noticeHeight }
                visible: !listStates.isEmpty
                spacing: Theme.Near

                KitchenLane {
                    id: pending
                    width: root.lanes.width
                    height: parent.height
                    visible: root.lanes.isWide || tabs.current === 0
                    status: KitchenStatus.Pending
                    title: qsTr("kitchenpending")
                    showsTitle: root.lanes.isWide
                    action: qsTr("kitchenstart")
                    tone: Theme.danger
                }
                KitchenLane {
                    id: preparing
                    width: root.lanes.width
                    height: parent.height
                    visible: root.lanes.isWide || tabs.current === 1
                    status: KitchenStatus.Preparing
                    title: qsTr("kitchenpreparing")
                    showsTitle: root.lanes.isWide
                    action: qsTr("kitchenmarkready")
                    tone: Theme.accent
                }
                KitchenLane {
                    id: ready
                    width: root.lanes.width
                    height: parent.height
                    visible: root.lanes.isWide || tabs.current === 2
                    status: KitchenStatus.Ready
                    title: qsTr("orderlineready")
                    showsTitle: root.lanes.isWide
                    action: qsTr("kitchenmarkserved")
                    tone: Theme.success
                }
            }
        }
    }
    LiveNotice {
        id: notice
        anchors.bottom: parent.bottom
        width: parent.width
        list: RestaurantProvider.kitchenDisplay
    }
}
