pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Layouts
import Quorvan.Cart
import Quorvan.Components
import Quorvan.Core
import Quorvan.Returns

// One returned line, with its serial numbers to tick, its batches, or its quantity.
LineCard {
    id: root

    required property ReturnedLines items
    required property int place
    required property string fullName
    required property string unitName
    required property bool isBatchTracked
    required property bool isImeiTracked
    required property string billed
    required property string returned
    required property bool isRefused
    required property string price
    required property var batches
    required property var imeis
    required amount

    function focusQuantity(batch) {
        const field = batch >= 0 ? batchRows.itemAt(batch).nextItemInFocusChain() : serials.itemAt(0) ?? plain
        field.forceActiveFocus(Qt.TabFocusReason)
    }

    name: fullName
    onRemoved: items.remove(place)

    Repeater {
        id: serials
        model: root.imeis.length

        CustomeCheckbox {
            id: serial

            required property int index

            Layout.fillWidth: true
            implicitHeight: 30
            text: root.imeis[index].number
            label: qsTr("serialnumberis")
            value: root.imeis[index].selected
            Accessible.name: text
            onChanged: selected => root.items.setSelected(root.place, index, selected)

            Semibold {
                x: serial.implicitWidth + Theme.Tight
                width: serial.width - x
                height: serial.height
                text: serial.text
                size: Theme.Small
                start: true
                lines: 1
                elide: Text.ElideMiddle
            }
        }
    }
    Remark {
        visible: root.isImeiTracked
        color: root.isRefused ? Theme.textIn(Theme.danger, Theme.page) : Theme.muted
        text: Texts.fill(qsTr("returnedserials"), {count: root.returned, all: root.imeis.length, price: root.price})
    }
    Repeater {
        id: batchRows
        model: root.batches.length

        RowLayout {
            id: row

            required property int index
            readonly property var batch: root.batches[index]

            Layout.topMargin: 2

            ColumnLayout {
                spacing: 0

                Semibold { Layout.fillWidth: true; text: "#" + row.batch.number; start: true; lines: 1 }
                Remark { text: `${row.batch.qty} ${row.batch.unit} × ₹${row.batch.price}` }
            }
            QuantityStepper {
                isCompact: true
                name: row.batch.number
                countsZeroAtOnce: true
                whyWhole: qsTr("returnedwhole")
                quantity: row.batch.qty
                shown: String(quantity).padStart(2, "0")
                onStepped: step => root.items.setBatchQty(root.place, row.index, quantity + step)
                onTyped: quantity => root.items.setBatchQty(root.place, row.index, quantity)
                isRefused: row.batch.isRefused
                onRefused: root.items.refuseQty(root.place, row.index)
                onAccepted: root.forceActiveFocus()
            }
        }
    }
    RowLayout {
        visible: !root.isBatchTracked && !root.isImeiTracked
        spacing: Theme.Close

        ColumnLayout {
            spacing: 0

            RowLayout {
                Semibold { text: "₹" + root.price }
                Remark { text: root.unitName && "/ " + root.unitName }
            }
            Remark { text: Texts.fill(qsTr("linereturnable"), {count: root.billed}) }
        }
        ReturnStepper {
            id: plain // not `quantity`: for Qt 6.8 that would hide the property of that name in each batch's row
            name: root.fullName
            returned: root.returned
            billed: root.billed
            onStepped: step => root.items.stepQty(root.place, step)
            onTyped: quantity => root.items.setQty(root.place, quantity)
            isRefused: root.isRefused
            onRefused: root.items.refuseQty(root.place)
            onAccepted: root.forceActiveFocus()
        }
    }

    component Remark: Regular {
        Layout.fillWidth: true
        size: Theme.Small
        color: Theme.muted
        start: true
        lines: 1
    }
}
