import QtQuick

// Lies over an amount until it is clicked, which marks it: behind its two decimals the field would take no digit. Then
// the field gets the clicks, and the next one places the cursor, until something is typed or the keyboard leaves.
MouseArea {
    id: root

    required property TextInput amount
    property real from
    property bool isDrag: false

    anchors.fill: parent
    cursorShape: Qt.IBeamCursor
    preventStealing: isDrag
    onPressed: mouse => { from = mouse.x; isDrag = false }
    onPositionChanged: mouse => {
        if (Math.abs(mouse.x - from) > drag.threshold) isDrag = true
        if (isDrag) amount.select(amount.positionAt(from), amount.positionAt(mouse.x))
    }
    onReleased: {
        amount.forceActiveFocus(Qt.MouseFocusReason)
        if (!isDrag) amount.selectAll()
        visible = false
    }

    Connections {
        target: root.enabled ? root.amount : null
        function onTextEdited() { root.visible = true }
        function onActiveFocusChanged() { if (!root.amount.activeFocus) root.visible = true }
    }
}
