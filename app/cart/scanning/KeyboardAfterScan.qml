import QtQuick
import Quorvan.Cart
import Quorvan.Core

// Lies in a page that adds goods. A scan takes the keyboard to where the next ones are added, also from a figure: their
// number would become a part of it. Any other field keeps it.
Item {
    id: root

    required property BillDraft draft
    signal returned

    function isFree(holder) {
        if (!holder || holder.ThisPage.page !== ThisPage.page) return false
        return holder.endsWithScan === true || !(holder instanceof TextInput || holder instanceof TextEdit)
    }

    visible: false

    Connections {
        target: root.draft
        function onScanBegun() { if (root.isFree(root.Window.activeFocusItem)) root.returned() }
    }
}
