pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core
import Quorvan.Restaurant

// A ticket in large type. A click moves a line, or all of them, to the next lane.
CardBox {
    id: root

    required property string title
    required property string note
    required property var lines
    property string action
    property color tone
    readonly property var movableIds: Array.from(lines).filter(line => line.isMovable).map(line => line.lineId)
    readonly property int lineCount: lines.length
    property int linesBefore
    signal moved(var lineIds)
    signal cancelled(int lineId, string text)

    Component.onCompleted: cover.begin() // it may have come in above the one that was meant
    onYChanged: cover.begin() // another one has left
    onLineCountChanged: {
        if (lineCount < linesBefore) cover.begin() // or a line of its own
        linesBefore = lineCount
    }

    Regular { Layout.fillWidth: true; text: root.title; size: Theme.Heading; fontWeight: Font.Bold; start: true }
    Regular { Layout.fillWidth: true; visible: text !== ""; text: root.note; size: Theme.Title; fontWeight: Font.Bold; color: Theme.textIn(Theme.danger, Theme.raised); start: true }
    // By number, so that a row and its keyboard stay while the lines change.
    Repeater {
        model: root.lines.length

        RowLayout {
            id: row
            required property int index
            readonly property var line: root.lines[index] ?? {text: "", isMovable: false}

            enabled: line.isMovable
            spacing: 0

            Regular {
                Layout.fillWidth: true
                text: [row.line.text, row.line.note].filter(Boolean).join("\n")
                size: Theme.Heading
                color: enabled ? Theme.text : Theme.muted
                start: true
            }
            IconButton { size: 36; iconName: "close"; iconColor: Theme.muted; text: qsTr("kitchencancel"); onClicked: root.cancelled(row.line.lineId, `${row.line.text}\n${root.title}`) }
            IconButton { size: 36; iconName: "arrow_forward"; text: qsTr("kitchenmoveline"); onClicked: root.moved([row.line.lineId]) }
        }
    }
    MyButton {
        Layout.fillWidth: true
        enabled: root.movableIds.length > 0
        text: root.action
        color: root.tone === Theme.accent ? Theme.primaryColor : Theme.textIn(root.tone, Theme.paper)
        onClicked: root.moved(root.movableIds)
    }
    JustMoved { id: cover; parent: root; anchors.fill: parent; time: 300 }
}
