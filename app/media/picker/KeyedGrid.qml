import QtQuick
import QtQuick.Templates as T
import Quorvan.Components

// A grid in which the keys move a mark, and Enter or Space takes the marked cell.
GridView {
    required property int columns
    readonly property bool showsMark: activeFocus && isKeyed
    property bool isKeyed: false
    signal entered

    function go(cells) {
        currentIndex = Math.max(0, Math.min(count - 1, currentIndex + cells))
        positionViewAtIndex(currentIndex, GridView.Contain)
    }

    function take(event) {
        const page = columns * Math.max(1, Math.floor(height / cellHeight))
        const cells = {
            [Qt.Key_Left]: -1, [Qt.Key_Right]: 1, [Qt.Key_Up]: -columns, [Qt.Key_Down]: columns,
            [Qt.Key_PageUp]: -page, [Qt.Key_PageDown]: page, [Qt.Key_Home]: -count, [Qt.Key_End]: count
        }[event.key]
        if (cells !== undefined) go(cells)
        else if (![Qt.Key_Return, Qt.Key_Enter, Qt.Key_Space].includes(event.key)) return
        else if (!event.isAutoRepeat) entered()
        event.accepted = true
    }

    focus: true
    activeFocusOnTab: true
    keyNavigationEnabled: false
    highlightFollowsCurrentItem: false
    T.ScrollBar.vertical: Scrollbar {}
    onCountChanged: if (count > 0 && currentIndex < 0) currentIndex = 0
    Keys.onPressed: event => {
        isKeyed = true
        forceLayout() // a key may come before the first frame
        if (!(event.modifiers & Qt.AltModifier) && visible && currentItem) take(event)
    }
}
