import QtQuick
import Quorvan.Components

// Keeps the keyboard over a list. The arrows mark a row and Space presses it; until then Space is typed.
SearchFieldWidget {
    id: root

    required property KeyedList list
    signal entered
    signal stepped(int step) // + or - on the marked row

    function takeKey(event) {
        const isMarked = list.currentIndex >= 0
        if (event.key === Qt.Key_Return || event.key === Qt.Key_Enter) {
            if (!event.isAutoRepeat) entered() // it may still be held from the sheet before
        } else if (isMarked && event.key === Qt.Key_Space) {
            selectAll() // the next search replaces this one
            if (!event.isAutoRepeat) list.take(Qt.Key_Return)
        } else if (isMarked && (event.key === Qt.Key_Plus || event.key === Qt.Key_Minus)) {
            stepped(event.key === Qt.Key_Plus ? 1 : -1)
        } else {
            return list.take(event.key)
        }
        return true
    }

    focus: true
    onTextChanged: list.currentIndex = -1
    Component.onCompleted: list.currentIndex = -1
    Keys.onPressed: event => event.accepted = root.takeKey(event)
}
