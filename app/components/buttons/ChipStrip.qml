import QtQuick
import QtQuick.Templates as T
import Quorvan.Components

// One line of StripChips, which scrolls sideways. It is one stop for Tab, at the chip that is on; the arrows choose
// another.
Flickable {
    id: root

    default property alias content: row.data
    property real inset: 0
    property bool multiple: false // each chip is ticked for itself: the arrows only lead to it
    readonly property var stop: chips().find(chip => chip.activeFocus) ?? chips().find(chip => chip.isOn) ?? chips()[0]

    function chips() { return Array.from(row.children).filter(item => item.isOn !== undefined) }
    function scrollTo(x) { contentX = Math.max(0, Math.min(contentWidth - width, x)) }
    function go(event, step) {
        event.accepted = event.modifiers !== Qt.AltModifier // that is the way back
        const next = chips()[chips().indexOf(stop) + step]
        if (!event.accepted || !next) return
        next.forceActiveFocus(Qt.TabFocusReason)
        if (!multiple) next.clicked()
    }

    implicitHeight: 44
    contentWidth: row.width
    clip: true
    boundsBehavior: Flickable.StopAtBounds
    // The chip cut at the edge already says that there is more.
    T.ScrollBar.horizontal: Scrollbar { opacity: pointer.hovered || pressed ? 1 : 0 }
    onWidthChanged: chips().find(chip => chip.isOn)?.comeIntoSight()
    Keys.onLeftPressed: event => go(event, -1)
    Keys.onRightPressed: event => go(event, 1)

    flickableData: [
        HoverHandler { id: pointer },
        WheelHandler {
            enabled: root.contentWidth > root.width
            onWheel: event => root.scrollTo(root.contentX - event.angleDelta.y - event.angleDelta.x)
        },
        Row { id: row; y: 3; leftPadding: root.inset; rightPadding: root.inset; spacing: 6 }
    ]
}
