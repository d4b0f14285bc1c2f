pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Layouts
import Quorvan.Cart
import Quorvan.Components
import Quorvan.Core

// The batches that the bill takes of a product, and the way to record a new one.
ColumnLayout {
    id: root

    required property ProductPicker picker
    required property PickedProduct product
    readonly property var batches: product.line.batches

    function focusQuantity(batchId) { (rows.itemAt(product.rowOf(batchId)) as BatchRow).focusQuantity() }

    spacing: Theme.Tight

    Rectangle { Layout.fillWidth: true; implicitHeight: 1; color: Theme.divider }
    Repeater {
        id: rows
        model: root.batches.length

        BatchRow {
            required property int index

            texts: root.product
            batch: root.batches[index] ?? root.product.noBatch
            caption: root.product.captionOf(batch)
            opacity: batch.isExpired ? 0.45 : 1
            onFinished: root.picker.keyboardReturned()
        }
    }
    MyButton {
        Layout.alignment: Qt.AlignRight
        visible: root.picker.mayEditBatches
        implicitHeight: 30
        radius: height / 2
        color: Theme.good
        textsize: Theme.Small
        iconName: "add"
        isiconfirst: true
        text: qsTr("addbatchitem")
        onClicked: root.picker.addBatches(root.product.stockId)
    }
}
