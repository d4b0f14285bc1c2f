import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core

// A line above what is there, or below it, which says something about it and may have a button.
Rectangle {
    id: root

    property bool shown: true
    property string text
    property alias action: button.text // empty: there is nothing to press
    property alias iconName: icon.name
    property bool busy: false // what the button has begun is under way
    property bool liesBelow: false // at the foot of what it speaks of: there it shifts no row under a finger
    property bool isField: false // one among others, which bring their own lines
    signal pressed

    implicitHeight: shown ? row.implicitHeight + 2 * Theme.Tight : 0
    visible: shown || implicitHeight > 0 // a layout would not let go of its last pixel
    color: isField ? "transparent" : Theme.raised
    clip: true
    Behavior on implicitHeight { NumberAnimation { duration: 200; easing.type: Easing.OutCubic } }

    Rectangle {
        visible: !root.isField
        y: root.liesBelow ? 0 : root.height - height
        width: parent.width
        height: 1
        color: Theme.divider
    }
    RowLayout {
        id: row

        readonly property real inset: root.isField ? 0 : Theme.Apart

        anchors { fill: parent; leftMargin: inset; rightMargin: inset }
        visible: root.shown
        spacing: Theme.Close

        Loading { visible: root.busy; size: 18 }
        Icon { id: icon; visible: !root.busy; size: 18; color: Theme.muted }
        Regular {
            Layout.fillWidth: true
            text: root.text
            size: Theme.Small
            start: true
        }
        MyButton {
            id: button
            visible: text !== ""
            implicitHeight: 32
            textsize: Theme.Small
            color: "transparent"
            textColor: Theme.accent
            enabled: !root.busy
            focusPolicy: Qt.TabFocus // a click leaves the keyboard where it was
            onClicked: root.pressed()
        }
    }
}
