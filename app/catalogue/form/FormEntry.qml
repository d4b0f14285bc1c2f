import QtQuick
import QtQuick.Layouts
import Quorvan.Catalogue
import Quorvan.Components
import Quorvan.Core

// What the rows of an EntryList have in common.
ColumnLayout {
    id: root

    required property EntryList list
    required property TypedValues entry
    property Item first // gets the keyboard when the row is added
    signal leaving // the keyboard needs another place

    function remove() {
        DoubleClick.dropRest()
        leaving()
        list.removeRow(entry)
    }

    function comeIntoSight() {
        let page = parent
        while (page && !(page instanceof Flickable)) page = page.parent
        const bar = Array.from(page?.children ?? []).find(child => child instanceof Scrollbar) as Scrollbar
        bar?.follow(root, 160) // with the buttons below it
    }

    Layout.fillWidth: true
    spacing: Theme.Close

    Connections {
        target: root.list
        function onWantsKeyboard(row) {
            if (row !== root.entry) return
            root.first.forceActiveFocus(Qt.ShortcutFocusReason) // with a ring around it
            root.comeIntoSight()
        }
    }
}
