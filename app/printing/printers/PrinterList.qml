import QtQuick
import Quorvan.Components
import Quorvan.Core

// Printers to choose from in a sheet, also with the arrows and Enter.
KeyedList {
    // Room for the ring around the row that has the keyboard.
    readonly property real rowWidth: width - leftMargin - rightMargin

    spacing: Theme.Close
    topMargin: Theme.Tight
    bottomMargin: Theme.Tight
    leftMargin: Theme.Tight
    rightMargin: Theme.Tight
    Keys.onPressed: event => {
        if (event.key !== Qt.Key_Up && event.key !== Qt.Key_Down) return
        event.accepted = take(event)
        if (currentItem) currentItem.focus = false
        currentItem?.forceActiveFocus(Qt.TabFocusReason)
    }
}
