import QtQuick
import Quorvan.Cart
import Quorvan.Components
import Quorvan.Core

// A number that is typed right after a code, while a button has the keyboard, is how many came of it: see CodeCount.
// That button gives its keys to this first.
Rectangle {
    id: root

    required property BillDraft draft
    required property Item button
    property string typed // also what is no number: the 75 of "neem75" is none

    function end() {
        const wasNumber = pieces.enter() || pieces.refuseRest()
        typed = ""
        return wasNumber
    }

    function take(event) {
        switch (event.key) {
        case Qt.Key_Return:
        case Qt.Key_Enter:
            if (!end()) return false
            DoubleClick.dropSecondHalf() // or Enter pressed twice would press the button
            return true
        case Qt.Key_Tab:
            end()
            return false
        case Qt.Key_Escape:
            if (!pieces.count) return false
            typed = ""
            return true
        case Qt.Key_Backspace:
            typed = typed.slice(0, -1)
            return false
        case Qt.Key_Space: // presses the button
            return false
        }
        const isCommand = event.modifiers & (Qt.ControlModifier | Qt.AltModifier | Qt.MetaModifier)
        const isCharacter = event.key < Qt.Key_Escape && !isCommand
        if (isCharacter) typed += event.text
        return isCharacter && pieces.count > 0
    }

    opacity: pieces.count ? 1 : 0 // an invisible one would get no keys
    color: Theme.page
    onTypedChanged: pieces.hear(typed)
    Component.onCompleted: pieces.follow(draft)
    Keys.onPressed: event => event.accepted = take(event)

    CodeCount { id: pieces; onEntered: root.typed = "" }
    CountEnd { field: root.button; onReached: root.end() }
    Connections { target: root.draft; function onScanBegun() { root.end() } }
    Regular {
        anchors.fill: parent
        text: `${pieces.count} × ${pieces.product}`
        color: Theme.accent
        fontWeight: Font.Bold
        start: true
        lines: 1
    }
}
