import QtQuick
import QtQuick.Layouts
import Quorvan.Cart
import Quorvan.Components
import Quorvan.Core
import Quorvan.Dialogs

// What a line takes of one batch.
RowLayout {
    id: root

    required property LineTexts texts
    required property lineBatch batch
    property string caption: texts.takenOf(batch)
    readonly property bool isUnpriced: texts.line.isUnpriced(batch.batchId)
    readonly property BillDraft draft: texts.draft
    signal finished

    function focusQuantity() { quantity.forceActiveFocus(Qt.TabFocusReason) }

    spacing: 6

    ColumnLayout {
        spacing: 0

        EditableText {
            implicitHeight: 22
            text: "#" + root.batch.batchNumber
            textsize: Theme.Small
            onClicked: Dialogs.childbottomsheet("PriceBottomSheet", {
                draft: root.draft, stockId: root.texts.stockId, batchId: root.batch.batchId
            })
        }
        Regular {
            Layout.fillWidth: true
            text: root.isUnpriced ? qsTr("nopurchaseprice") : root.caption
            size: Theme.Small
            color: root.isUnpriced ? Theme.textIn(Theme.danger, Theme.page) : Theme.text
            start: true
        }
        Regular {
            readonly property string date: root.texts.expiryOf(root.batch)

            Layout.fillWidth: true
            visible: date !== ""
            text: Texts.fill(qsTr("batchexpiry"), {date: date})
            size: 11
            color: Theme.muted
            start: true
            lines: 1
        }
    }
    QuantityStepper {
        id: quantity
        isCompact: true
        whenEmpty: 1
        name: root.batch.batchNumber
        quantity: root.batch.selectedQty
        hasMore: root.texts.hasMoreOf(root.batch)
        onStepped: step => root.draft.step(root.texts.stockId, step, root.batch.batchId)
        onTyped: quantity => root.draft.setBatchQty(root.texts.stockId, root.batch.batchId, quantity)
        isRefused: root.texts.line.isRefused(root.batch.batchId)
        onRefused: root.draft.refuseQuantity(root.texts.stockId, root.batch.batchId)
        onAccepted: root.finished()
    }
    UnitChip {
        text: root.batch.selectedUnit
        units: root.texts.units
        unitId: root.batch.unitId
        showsPrices: false
        onChosen: unitId => root.draft.changeBatchUnit(root.texts.stockId, root.batch.batchId, unitId)
    }
}
