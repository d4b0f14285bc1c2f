import QtQuick

// Lies over an amount. Each click marks all of it, to be typed over: behind its two decimals the field would take no
// digit, and a double click would mark the paise. The arrows place the cursor, and a drag selects.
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
    }
}
