import QtQuick

// Tells where in a list the keyboard went: what the Tab key led to, or where something is typed.
Item {
    id: root

    required property Item content // of the list
    signal moved(real top, real bottom)

    readonly property var focused: Window.activeFocusItem

    function tell(part, beneath = 0) {
        let item = focused
        while (item && item !== content) item = item.parent
        if (!item) return
        const top = focused.mapToItem(content, 0, part.y).y
        const bottom = top + part.height
        moved(top, Math.max(bottom, Math.min(bottom + beneath, content.height)))
    }

    function tellField(beneath) { tell(Qt.rect(0, 0, focused.width, focused.height), beneath) }

    onFocusedChanged: {
        const byTab = focused?.focusReason === Qt.TabFocusReason || focused?.focusReason === Qt.BacktabFocusReason
        if (byTab) tellField()
    }
    Connections {
        target: root.focused
        ignoreUnknownSignals: true
        function onTextChanged() { // beneath the money received stands what to give back
            if (root.focused instanceof TextInput) root.tellField(root.focused.height)
            else if (root.focused.cursorRectangle) root.tell(root.focused.cursorRectangle)
        }
    }
}
