pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Layouts
import Quorvan.Cart
import Quorvan.Components
import Quorvan.Core
import Quorvan.Dialogs

// One line of a bill, with all that can be done to it. The row itself can hold the keyboard: there no digit does
// any harm, and Delete removes the line.
Slidable {
    id: root

    required property BillDraft draft
    required property int stockId
    property bool showsGst: true
    property bool showsGstHalves: true
    property bool showsReturnable: false
    readonly property LineTexts texts: LineTexts { draft: root.draft; stockId: root.stockId }
    readonly property draftLine line: texts.line
    readonly property var batches: line.batches
    readonly property bool holdsKeyboard: activeFocus || controls.activeFocus

    function focusQuantity() {
        const field = line.isBatchLine ? (batchRows.itemAt(0) as BatchRow).quantityField : quantity
        field.forceActiveFocus(Qt.TabFocusReason)
    }

    function chooseSerials() { Dialogs.childbottomsheet("ItemSerialNo", {draft: draft, stockId: stockId}) }
    function remove() { draft.removeItemByProductId(stockId) }

    extentRatio: 0.25
    Keys.onDeletePressed: event => { if (!event.isAutoRepeat) remove() }
    actions: SlidableAction {
        radius: Theme.ButtonRadius
        iconName: "delete"
        text: qsTr("delete")
        color: Theme.danger
        iconColor: "white"
        onClicked: root.remove()
    }

    Rectangle {
        width: parent.width
        height: controls.height
        radius: Theme.ButtonRadius
        color: Qt.alpha(Theme.muted, 0.06)
        border.color: root.holdsKeyboard ? Theme.accent : Qt.alpha(Theme.muted, 0.16)
    }
    FocusScope {
        id: controls
        width: parent.width
        height: column.implicitHeight + 14

        ColumnLayout {
            id: column
            x: Theme.Near
            y: 6
            width: parent.width - x - Theme.Close
            spacing: 2

            RowLayout {
                spacing: Theme.Tight

                Regular {
                    Layout.fillWidth: true
                    text: root.line.record.productName || qsTr("unknownitem")
                    size: Theme.Title
                    fontWeight: 600
                    start: true
                    lines: 1
                }
                Semibold { text: "₹" + root.texts.amount; size: 15; lines: 1 }
                Item { implicitWidth: removal.width; implicitHeight: removal.height }
            }
            Repeater {
                model: root.line.serialNumbers.length

                EditableText {
                    required property int index

                    implicitHeight: 22
                    focusPolicy: Qt.NoFocus // the quantity leads to the same sheet
                    label: "•  " + qsTr("serialnumberis")
                    text: root.line.serialNumbers[index] ?? ""
                    textsize: Theme.Small
                    onClicked: root.chooseSerials()
                }
            }
            RowLayout {
                visible: !root.line.isBatchLine
                spacing: 6

                EditableText {
                    text: "₹" + root.texts.price
                    onClicked: Dialogs.childbottomsheet("PriceBottomSheet", {draft: root.draft, stockId: root.stockId})
                }
                Item { Layout.fillWidth: true }
                QuantityStepper {
                    id: quantity
                    isCompact: true
                    whenEmpty: 1
                    readOnly: root.line.isSerialLine
                    name: root.line.record.productName
                    quantity: root.line.quantity
                    onStepped: step => readOnly ? root.chooseSerials() : root.draft.updateqty(root.stockId, step > 0)
                    onTyped: quantity => root.draft.setBillQty(root.stockId, quantity)
                    onAccepted: readOnly ? root.chooseSerials() : root.forceActiveFocus()
                }
                UnitChip {
                    visible: root.texts.showsUnit
                    text: root.line.unitName
                    units: root.texts.units
                    unitId: root.line.unitId
                    onChosen: unitId => root.draft.selectUnitByIndex(root.stockId, unitId)
                }
                Item { visible: !root.texts.showsUnit; implicitWidth: 68 } // keeps the quantities in one column
            }
            Regular {
                visible: root.showsReturnable && !root.line.isBatchLine
                text: visible ? Texts.fill(qsTr("linereturnable"), {count: root.texts.returnable}) : ""
                size: Theme.Tiny
                color: Theme.muted
            }
            Repeater {
                id: batchRows
                model: root.batches.length
                // Another batch moves into the row of one that goes: further digits and clicks must not reach it.
                onItemRemoved: {
                    DoubleClick.dropRest()
                    if (controls.activeFocus) root.forceActiveFocus()
                }

                BatchRow {
                    required property int index

                    texts: root.texts
                    batch: root.batches[index] ?? root.texts.noBatch
                    onFinished: root.forceActiveFocus()
                }
            }
            Flow {
                Layout.fillWidth: true
                Layout.topMargin: 2
                visible: root.showsGst && root.texts.isTaxed

                Regular {
                    rightPadding: 6
                    text: Texts.fill(qsTr("gstincluded"), {percent: root.texts.gstPercent})
                    size: Theme.Tiny
                    color: Theme.muted
                }
                Regular {
                    visible: root.showsGstHalves
                    text: Texts.fill(qsTr("gsthalves"), {percent: root.texts.halfGstPercent, amount: root.texts.halfGst})
                    size: Theme.Tiny
                    color: Theme.muted
                }
            }
        }
        // Last, so that Tab comes to it after all that changes the line.
        IconButton {
            id: removal
            x: parent.width - width - 6
            y: column.y
            size: 26
            iconName: "close"
            iconSize: 16
            iconColor: Theme.muted
            text: qsTr("remove")
            onClicked: root.remove()
        }
    }
}
