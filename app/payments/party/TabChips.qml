pragma ComponentBehavior: Bound
import QtQuick
import Quorvan.Components
import Quorvan.Core

// The tabs of a party's page. The current one is filled, and kept in sight with its neighbours.
ChipStrip {
    id: root

    required property var titles
    required property int current
    signal chosen(int index)

    inset: Theme.Apart

    Repeater {
        model: root.titles.length

        StripChip {
            required property int index

            strip: root
            text: root.titles[index]
            isOn: index === root.current
            bordercolor: "transparent"
            textColor: isOn ? Theme.textOn(Theme.accent) : Theme.text
            Accessible.role: Accessible.PageTab
            onClicked: root.chosen(index)
            onIsOnChanged: if (isOn) comeIntoSight()
            Behavior on color { ColorAnimation { duration: 200 } }
        }
    }
}
