pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Layouts
import Quorvan.Business
import Quorvan.Cart
import Quorvan.Components
import Quorvan.Core

// The extra charges of a draft. They also count while the section is closed.
ColumnLayout {
    id: root

    required property BillDraft draft
    required property DraftTotals totals
    property ChargeTaxes taxes // none: charges without GST
    property bool expanded: false

    function add() {
        if (draft.additionalCharges.add()) (rows.itemAt(rows.count - 1) as ChargeRow).focusName()
    }

    spacing: Theme.Close

    CollapsibleHeader {
        id: header
        title: qsTr("additionalcharges")
        summary: root.totals.charges && "+ ₹ " + root.totals.charges
        addText: qsTr("addcharge")
        open: root.expanded
        onAdd: root.add()
        onToggled: {
            root.expanded = !root.expanded
            if (!root.expanded) return
            if (root.taxes) TaxRates.gstSlabs.loadOnce()
            if (rows.count === 0) root.add()
        }
    }
    Repeater {
        id: rows
        model: root.draft.additionalCharges.model

        ChargeRow {
            Layout.bottomMargin: Theme.Tight
            visible: root.expanded
            draft: root.draft
            taxes: root.taxes
            onRemoved: {
                header.forceActiveFocus()
                root.draft.additionalCharges.remove(chargeId)
            }
        }
    }
    Connections {
        target: root.draft.additionalCharges
        function onNameMissing(row) {
            root.expanded = true;
            (rows.itemAt(row) as ChargeRow).focusName()
        }
    }
    onDraftChanged: expanded = draft.additionalCharges.model.count > 0 // one that was closed is shown as it was
}
