import QtQuick
import QtQuick.Layouts
import Quorvan.Catalogue
import Quorvan.Components
import Quorvan.Core

// What the rows of an EntryList have in common. Their bin stands at the end of the first line, which keeps
// `binWidth` free for it; Tab comes to it after the last field.
Item {
    id: root

    required property EntryList list
    required property TypedValues entry
    property Item first // gets the keyboard when the row is added
    property bool isKept: false // it has no bin
    readonly property real binWidth: isKept ? 0 : bin.width + Theme.Close
    default property alias fields: column.data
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
    implicitWidth: column.implicitWidth
    implicitHeight: column.implicitHeight

    ColumnLayout {
        id: column
        width: parent.width
        spacing: Theme.Close
    }
    BinButton {
        id: bin
        visible: !root.isKept
        anchors { top: parent.top; topMargin: 14; right: parent.right }
        onClicked: root.remove()
    }
    Connections {
        target: root.list
        function onWantsKeyboard(row) {
            if (row !== root.entry) return
            root.first.forceActiveFocus(Qt.ShortcutFocusReason) // with a ring around it
            root.comeIntoSight()
        }
    }
}
