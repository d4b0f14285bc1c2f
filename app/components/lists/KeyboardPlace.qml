import QtQuick

// Tells where in a list the keyboard went: what the Tab key led to, or where something is typed.
Item {
    id: root

    required property Item content // of the list
    signal moved(real top, real bottom)

    readonly property var focused: Window.activeFocusItem

    function tell(part) {
        let item = focused
        while (item && item !== content) item = item.parent
        if (!item) return
        const top = focused.mapToItem(content, 0, part.y).y
        moved(top, top + part.height)
    }

    onFocusedChanged: {
        const byTab = focused?.focusReason === Qt.TabFocusReason || focused?.focusReason === Qt.BacktabFocusReason
        if (byTab) tell(Qt.rect(0, 0, focused.width, focused.height))
    }
    Connections {
        target: root.focused
        ignoreUnknownSignals: true
        function onTextChanged() { if (root.focused.cursorRectangle) root.tell(root.focused.cursorRectangle) }
    }
}
