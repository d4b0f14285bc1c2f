pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core
import Quorvan.Restaurant

// The floor: the tables with their guests, or the running orders.
Rectangle {
    id: root

    property int initialTab // 1: the running orders
    readonly property bool showsTables: floor.miniTab === "floor"

    color: Theme.page

    FloorState { id: floor }
    ColumnLayout {
        anchors { fill: parent; bottomMargin: notice.height }
        spacing: Theme.Close

        Column {
            id: head
            Layout.fillWidth: true

            LiveAppBar { width: head.width; title: qsTr("Tables"); list: RestaurantProvider.tableList }
            UnconfirmedBills { width: head.width }
            CustomTabBar {
                width: head.width
                titles: [qsTr("Tables"), qsTr("floorrunning")]
                current: root.initialTab === 1 ? 1 : 0
                onCurrentChanged: floor.switchMiniTab(current ? "running" : "floor")
            }
        }
        RowLayout {
            Layout.fillHeight: false
            Layout.rightMargin: Theme.Apart
            visible: root.showsTables
            spacing: 0

            ChipStrip {
                id: chips
                Layout.fillWidth: true
                inset: Theme.Apart

                FilterChip { strip: chips; floorState: floor; key: "all"; text: qsTr("flooralltables") }
                FilterChip { strip: chips; floorState: floor; key: "available"; text: qsTr("flooravailable"); statusColor: RestaurantLook.free }
                FilterChip { strip: chips; floorState: floor; key: "occupied"; text: qsTr("flooroccupied"); statusColor: RestaurantLook.taken }
            }
            IconButton {
                radius: Theme.Close
                bordercolor: Theme.line
                iconColor: Theme.accent
                iconName: floor.isGridView ? "view_list" : "grid_view"
                text: floor.isGridView ? qsTr("floorasrows") : qsTr("floorascards")
                onClicked: floor.isGridView = !floor.isGridView
            }
        }
        CardWall {
            id: tables
            Layout.fillWidth: true
            Layout.fillHeight: true
            visible: root.showsTables
            focus: visible
            list: RestaurantProvider.tableList
            model: floor.groups
            leastCardWidth: floor.isGridView ? 200 : Infinity
            emptyText: floor.tableFilter === "all" ? qsTr("floorwithouttables") : qsTr("floornotables")
            delegate: TableCard { width: tables.cardWidth; floorState: floor }
        }
        CardWall {
            id: orders
            Layout.fillWidth: true
            Layout.fillHeight: true
            visible: !root.showsTables
            focus: visible
            list: RestaurantProvider.tableList
            model: floor.orders
            leastCardWidth: 340
            emptyText: qsTr("floornoorders")
            delegate: RunningOrderCard { width: orders.cardWidth; onOpened: floor.selectSubBill(guestId) }
        }
    }
    LiveNotice {
        id: notice
        anchors.bottom: parent.bottom
        width: parent.width
        list: RestaurantProvider.tableList
    }
}
