pragma ComponentBehavior: Bound
import QtQuick
import Quorvan.Components
import Quorvan.Core

// They only move their highlight: the server has one report for all of them.
ChipStrip {
    id: root

    required property var tabs
    property int selectedTab: 0

    visible: tabs.length > 0

    Repeater {
        model: root.tabs.length

        StripChip {
            required property int index

            strip: root
            text: root.tabs[index] ?? ""
            isOn: index === root.selectedTab
            bordercolor: isOn ? Theme.accent : Theme.divider
            textColor: isOn ? Theme.textOn(color) : Theme.muted
            onClicked: root.selectedTab = index
        }
    }
}
