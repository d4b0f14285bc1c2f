pragma ComponentBehavior: Bound
import QtQuick
import Quorvan.Business
import Quorvan.Components
import Quorvan.Core

// The tabs of the listing, at its lower edge.
Row {
    id: root

    height: 56
    Component.onCompleted: MessagePlace.add(root)
    Component.onDestruction: MessagePlace.remove(root)

    Repeater {
        id: tabs
        model: Business.posTabs

        SimpleContainer {
            id: tab

            required property int index
            required property var model
            readonly property bool isCurrent: index === Business.posTabs.currentIndex
            readonly property color ink: isCurrent ? Theme.accent : Theme.muted

            width: root.width / tabs.count
            height: root.height
            focusPolicy: Qt.TabFocus
            text: qsTr(model.label)
            Accessible.role: Accessible.PageTab
            onClicked: Business.posTabs.currentIndex = index

            Rectangle { width: tab.width; height: tab.isCurrent ? 3 : 1; color: tab.isCurrent ? Theme.accent : Theme.divider }
            Icon { anchors.horizontalCenter: parent.horizontalCenter; y: 9; name: tab.model.icon; size: 22; color: tab.ink }
            Regular { y: 32; width: tab.width; text: tab.text; size: Theme.Small; color: tab.ink; lines: 1 }
        }
    }
}
