pragma ComponentBehavior: Bound
import QtQuick
import Quorvan.Components
import Quorvan.Core

// Titles side by side, the current one underlined.
Row {
    id: root

    required property var titles
    property int current: 0

    Repeater {
        model: root.titles.length

        MyButton {
            id: tab

            required property int index
            readonly property bool isCurrent: index === root.current

            width: root.width / root.titles.length
            height: 40
            radius: 0
            focusPolicy: Qt.TabFocus
            text: root.titles[index]
            textsize: Theme.Body
            fontWeight: isCurrent ? Font.DemiBold : Font.Normal
            color: "transparent"
            textColor: isCurrent ? Theme.accent : Theme.muted
            Accessible.role: Accessible.PageTab
            onClicked: root.current = index

            Rectangle {
                anchors.bottom: parent.bottom
                width: parent.width
                height: tab.isCurrent ? 2 : 1
                color: tab.isCurrent ? Theme.accent : Theme.divider
            }
        }
    }
}
