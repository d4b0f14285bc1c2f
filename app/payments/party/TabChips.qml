pragma ComponentBehavior: Bound
import QtQuick
import Quorvan.Components
import Quorvan.Core

// Tabs side by side, which scroll where they don't fit. The current one is filled, and its neighbours show.
Flickable {
    id: root

    required property var titles
    required property int current
    signal chosen(int index)

    function show(chip) {
        glide.to = Math.max(0, Math.min(contentWidth - width, chip.x + (chip.width - width) / 2))
        glide.restart()
    }

    implicitHeight: row.height
    contentWidth: row.width
    flickableDirection: Flickable.HorizontalFlick
    boundsBehavior: Flickable.StopAtBounds
    onCurrentChanged: show(chips.itemAt(current))

    NumberAnimation { id: glide; target: root; property: "contentX"; duration: 200 }
    Row {
        id: row
        padding: Theme.Close
        leftPadding: Theme.Apart
        rightPadding: Theme.Apart

        Repeater {
            id: chips
            model: root.titles.length

            MyButton {
                id: chip

                required property int index
                readonly property bool isCurrent: index === root.current

                implicitHeight: 32
                radius: height / 2
                focusPolicy: Qt.TabFocus
                text: root.titles[index]
                textsize: Theme.Small
                color: isCurrent ? Theme.primaryColor : Theme.page
                textColor: isCurrent ? Theme.textOn(Theme.primaryColor) : Theme.text
                Accessible.role: Accessible.PageTab
                onClicked: root.chosen(index)
                onVisualFocusChanged: if (visualFocus) root.show(chip)
                Behavior on color { ColorAnimation { duration: 200 } }
            }
        }
    }
}
