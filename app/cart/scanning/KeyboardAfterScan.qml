import QtQuick
import Quorvan.Cart
import Quorvan.Components
import Quorvan.Core

// A scan takes the keyboard to where the next goods are added: from a quantity, which is typed by then, and from what
// takes no text. Any other field keeps it, or the rest of a discount would be lost.
QtObject {
    id: root

    required property Item place // on the page for which this holds
    required property BillDraft draft
    signal returned

    function isFree() {
        const holder = place.Window.activeFocusItem
        if (!holder || holder.ThisPage.page !== place.ThisPage.page) return false
        for (let around = holder; around; around = around.parent) if (around instanceof QuantityStepper) return true
        return !(holder instanceof TextInput || holder instanceof TextEdit)
    }

    readonly property Connections scans: Connections {
        target: root.draft
        function onScanBegun() { if (root.isFree()) root.returned() }
    }
}
