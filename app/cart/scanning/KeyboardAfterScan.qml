import QtQuick
import Quorvan.Cart
import Quorvan.Components
import Quorvan.Core

// Lies in a page that adds goods. A scan takes the keyboard to where the next ones are added: from a quantity, which is
// typed by then, and from what takes no text. Any other field keeps it, or the rest of a discount would be lost.
Item {
    id: root

    required property BillDraft draft
    signal returned

    function isFree(holder) {
        if (!holder || holder.ThisPage.page !== ThisPage.page) return false
        for (let around = holder; around; around = around.parent) if (around instanceof QuantityStepper) return true
        return !(holder instanceof TextInput || holder instanceof TextEdit)
    }

    visible: false

    Connections {
        target: root.draft
        function onScanBegun() { if (root.isFree(root.Window.activeFocusItem)) root.returned() }
    }
}
