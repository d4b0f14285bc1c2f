pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Layouts
import Quorvan.Cart
import Quorvan.Components
import Quorvan.Core
import Quorvan.Navigation // qmllint disable unused-imports
import Quorvan.Returns

// The lines of a credit note under their heading.
Column {
    id: root

    required property BillDraft draft
    required property ReturnedLines items
    signal add

    topPadding: Theme.Close
    spacing: 10

    RowLayout {
        width: parent.width

        Regular {
            Layout.fillWidth: true
            text: Texts.fill(qsTr("returneditems"), {count: rows.count})
            fontWeight: Font.Bold
            start: true
            lines: 1
        }
        ScannedCount { id: count; draft: root.draft; onSearched: root.add() }
        AddLink {
            id: link
            text: qsTr("billadditem")
            onClicked: root.add()
            Keys.forwardTo: [count]
        }
    }
    Connections {
        target: root.PanelPageScope.page
        function onKeyboardReturned() { link.forceActiveFocus() }
    }
    Connections {
        target: root.items
        function onQuantityCalled(row, batch) { (rows.itemAt(row) as ReturnItemRow).focusQuantity(batch) }
    }
    Repeater {
        id: rows
        model: root.items.model
        onItemRemoved: (index, row) => {
            DoubleClick.dropRest()
            if ((row as LineCard).holdsKeyboard) (itemAt(index) ?? itemAt(index - 1) ?? link).forceActiveFocus()
        }

        ReturnItemRow { width: root.width; items: root.items }
    }
    Nodata { visible: rows.count === 0; width: parent.width; height: 72; text: qsTr("noitemsadded") }
}
