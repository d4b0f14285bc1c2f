import QtQuick
import Quorvan.Cart
import Quorvan.Core

// Lies in a page that adds goods. A scan takes the keyboard to where the next ones are added, also from a field: their
// number would become a part of its text.
Item {
    id: root

    required property BillDraft draft
    signal returned

    function isOnThisPage(item) { return item?.ThisPage.page === ThisPage.page }

    visible: false

    Connections {
        target: root.draft
        function onScanBegun() { if (root.isOnThisPage(root.Window.activeFocusItem)) root.returned() }
    }
}
