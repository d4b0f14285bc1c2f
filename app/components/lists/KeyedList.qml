import QtQuick
import QtQuick.Templates as T

// Rows to choose from while the keyboard is in a field, which hands on its keys.
ListView {
    // True: the key was for the list.
    function take(key) {
        if (key === Qt.Key_Down) go(1)
        else if (key === Qt.Key_Up) go(-1)
        else if (key === Qt.Key_PageDown) go(5)
        else if (key === Qt.Key_PageUp) go(-5)
        else if ((key === Qt.Key_Return || key === Qt.Key_Enter) && currentItem) (currentItem as T.AbstractButton).clicked()
        else return false
        return true
    }

    function go(rows) {
        currentIndex = Math.min(count - 1, Math.max(0, currentIndex + rows))
    }

    // From a button in a row the arrows must not lead to a row that no key can press.
    keyNavigationEnabled: (currentItem as T.Control)?.focusPolicy !== Qt.NoFocus
    clip: true
    highlightMoveDuration: 0
    boundsBehavior: Flickable.StopAtBounds
    T.ScrollBar.vertical: Scrollbar {}
}
