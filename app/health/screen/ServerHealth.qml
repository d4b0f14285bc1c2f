pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core
import Quorvan.Health

// How the machine of the server is doing, on eight pages.
FocusScope {
    id: root

    readonly property bool isLoading: ServerHealthProvider.loading

    Keys.onLeftPressed: event => { if (event.modifiers & Qt.AltModifier) event.accepted = false; else tabBar.step(-1) }
    Keys.onRightPressed: tabBar.step(1)
    Keys.onPressed: event => (pages.itemAt(tabBar.selectedTab) as HealthPage).scrollbar.take(event)

    ServerHealthState { id: health }

    Rectangle { anchors.fill: parent; color: Theme.page }
    CustomAppBar {
        id: bar
        width: parent.width
        backbuttonshowintablet: true
        leading: CustomBackButton { showOnDesktop: true }
        custom_title: [
            BrandRow {},
            Item { Layout.fillWidth: true }
        ]
        actions: [
            Semibold { visible: !root.isLoading; text: health.countdown.secondsLeft; size: Theme.Title },
            RefreshButton { busy: root.isLoading; onClicked: health.refreshServerHealth() }
        ]
    }
    RetryNotice {
        id: notice
        y: bar.height
        width: parent.width
        shown: text !== ""
        text: health.staleNotice
        busy: root.isLoading
        onRetried: health.refreshServerHealth()
    }
    Shimmer {
        anchors { top: notice.bottom; bottom: tabBar.top; left: parent.left; right: parent.right }
        isLoading: root.isLoading

        Repeater {
            id: pages
            model: tabBar.count

            HealthPage {
                required property int index

                anchors.fill: parent
                opacity: notice.shown ? 0.6 : 1
                page: health.pages[index]
                isCurrent: index === tabBar.selectedTab
            }
        }
        LoadFailed {
            anchors.centerIn: parent
            width: parent.width
            visible: !ServerHealthProvider.wasLoaded
            reason: qsTr("healthnodata")
            onRetried: health.refreshServerHealth()
        }
    }
    HealthTabBar { id: tabBar; anchors.bottom: parent.bottom; width: parent.width }
}
