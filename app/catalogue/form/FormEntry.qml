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

    // With the buttons below it, as far as they fit.
    function comeIntoSight() {
        let around = parent
        while (around && !(around instanceof Flickable)) around = around.parent
        const page = around as Flickable
        const bar = Array.from(page?.children ?? []).find(child => child instanceof Scrollbar) as Scrollbar
        const top = mapToItem(page?.contentItem ?? null, 0, 0).y
        bar?.show(top, Math.min(top + height + 160, page.contentHeight - Theme.Apart))
    }

    Layout.fillWidth: true
    spacing: Theme.Close

    Connections {
        target: root.list
        function onWantsKeyboard(row) {
            if (row !== root.entry) return
            root.first.forceActiveFocus(Qt.OtherFocusReason)
            laidOut.restart()
        }
    }
    Timer { id: laidOut; interval: 100; onTriggered: root.comeIntoSight() }
}
