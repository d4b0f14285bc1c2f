import QtQuick
import QtQuick.Layouts
import Quorvan.Cart
import Quorvan.Components
import Quorvan.Core

// The discount, as a percentage or an amount. It also counts while the section is closed.
ColumnLayout {
    id: root

    required property BillDraft draft
    required property DraftTotals totals
    property string label: qsTr("discountaftertax")
    property bool expanded: false
    readonly property bool isNarrow: width < 340

    spacing: 2

    CollapsibleHeader {
        id: header
        title: qsTr("discounts")
        summary: root.totals.discount && "− ₹ " + root.totals.discount
        open: root.expanded
        onToggled: {
            root.expanded = !root.expanded
            if (root.expanded) percent.forceActiveFocus(Qt.TabFocusReason)
        }
    }
    AmountLabel { visible: root.expanded && root.isNarrow; Layout.fillWidth: true; field: percent; text: root.label; size: 13 }
    RowLayout {
        visible: root.expanded
        spacing: Theme.Close

        BinButton {
            onClicked: {
                header.forceActiveFocus()
                root.totals.discountAmount = ""
                root.expanded = false
            }
        }
        AmountLabel { visible: !root.isNarrow; Layout.fillWidth: true; field: percent; text: root.label; size: 13 }
        AmountField {
            id: percent
            isPercent: true
            value: root.totals.discountPercent
            Accessible.name: root.label + " %"
            onEdited: text => root.totals.discountPercent = text
        }
        AmountField {
            id: amount
            Layout.fillWidth: root.isNarrow
            value: root.totals.discountAmount
            Accessible.name: root.label + " ₹"
            onEdited: text => root.totals.discountAmount = text
        }
    }
    Connections {
        target: root.totals
        function onDiscountCalled(isPercent) {
            root.expanded = true
            const field = isPercent ? percent : amount
            field.call()
        }
    }
    onTotalsChanged: expanded = totals.discountAmount !== "" // a bill that was closed is shown as it was
}
