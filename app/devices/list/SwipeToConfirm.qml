import QtQuick
import QtQuick.Templates as T
import Quorvan.Components
import Quorvan.Core

// Confirms when its knob is brought to the end, by dragging or with the right arrow. No click and no single key does.
T.Control {
    id: root

    property string text
    property bool busy: false // for its owner to set, from `swiped` on
    signal swiped

    property real progress: 0
    readonly property real way: width - knob.width - 2 * padding

    function finish() {
        swiped()
        progress = 0
    }

    implicitHeight: 56
    padding: Theme.Tight
    focusPolicy: Qt.StrongFocus
    Accessible.role: Accessible.Slider
    Accessible.name: text
    Accessible.description: qsTr("swipebykeys")
    Keys.onLeftPressed: event => {
        event.accepted = event.modifiers !== Qt.AltModifier // that is the way back
        progress = 0
    }
    Keys.onRightPressed: event => {
        if (busy || (event.isAutoRepeat && progress === 0)) return // still held from the swipe before
        progress += 0.25
        if (progress >= 1) finish()
    }
    onActiveFocusChanged: progress = 0

    background: Rectangle {
        radius: height / 2
        color: Theme.danger

        FocusRing { shown: root.visualFocus; around: root.height / 2 }
    }
    Column {
        anchors.centerIn: parent
        width: root.width - 2 * root.height
        opacity: 1 - (knob.x - root.padding) / root.way

        Regular { width: parent.width; text: root.text; color: Theme.textOn(Theme.danger); fontWeight: 600; lines: 2; wrapMode: Text.Wrap }
        Regular {
            width: parent.width
            visible: root.activeFocus
            text: qsTr("swipebykeys")
            color: Theme.textOn(Theme.danger)
            size: Theme.Tiny
            lines: 1
        }
    }
    Rectangle {
        id: knob
        x: root.padding + (root.busy ? 1 : root.progress) * root.way
        y: root.padding
        width: height
        height: root.availableHeight
        radius: height / 2
        color: Theme.page

        Behavior on x {
            enabled: !grip.pressed
            NumberAnimation { duration: 150; easing.type: Easing.OutCubic }
        }
        Icon { anchors.centerIn: parent; visible: !root.busy; name: "keyboard_double_arrow_right"; color: Theme.danger }
        Loading { anchors.centerIn: parent; visible: root.busy; size: 24 }
        MouseArea {
            id: grip

            property real grippedAt

            anchors.fill: parent
            enabled: !root.busy
            preventStealing: true
            cursorShape: pressed ? Qt.ClosedHandCursor : Qt.OpenHandCursor
            onPressed: mouse => {
                root.progress = 0
                grippedAt = mapToItem(root, mouse.x, 0).x
            }
            onPositionChanged: mouse => {
                root.progress = Math.max(0, Math.min(1, (mapToItem(root, mouse.x, 0).x - grippedAt) / root.way))
            }
            onReleased: root.progress > 0.9 ? root.finish() : root.progress = 0
            onCanceled: root.progress = 0
        }
    }
}
