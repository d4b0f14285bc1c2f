pragma ComponentBehavior: Bound
import QtQuick
import Quorvan.Components
import Quorvan.Core
import Quorvan.Health

// The tabs at the foot of the dashboard; they scroll sideways where they don't fit.
Rectangle {
    id: root

    property int selectedTab: 0
    readonly property var tabs: [
        {label: qsTr("healthoverview"), icon: "dashboard"},
        {label: qsTr("healthcpu"), icon: "memory"},
        {label: qsTr("healthmemory"), icon: "storage"},
        {label: qsTr("healthstorage"), icon: "save"},
        {label: qsTr("healthnetwork"), icon: "wifi"},
        {label: qsTr("healththermal"), icon: "thermostat"},
        {label: qsTr("healthservices"), icon: "settings"},
        {label: qsTr("healthprocesses"), icon: "list"},
    ]
    readonly property int count: tabs.length

    function step(by: int) { selectedTab = Math.max(0, Math.min(count - 1, selectedTab + by)) }

    height: 64
    color: HealthLook.tabBarColor

    Rectangle { width: root.width; height: 1; color: HealthLook.dividerColor }
    ChipStrip {
        id: strip
        anchors.centerIn: parent
        width: Math.min(root.width, contentWidth)
        height: root.height
        inset: Theme.Tight

        Repeater {
            model: root.count

            ServerHealthTabItem {
                id: tab

                required property int index

                function comeIntoSight() { strip.scrollTo(x + (width - strip.width) / 2) }

                width: 68
                focusPolicy: strip.stop === tab ? Qt.TabFocus : Qt.NoFocus
                text: root.tabs[index].label
                iconName: root.tabs[index].icon
                isOn: index === root.selectedTab
                onClicked: root.selectedTab = index
                onIsOnChanged: if (isOn) comeIntoSight()
                onActiveFocusChanged: if (activeFocus) comeIntoSight()
            }
        }
    }
}
