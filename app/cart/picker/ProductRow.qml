pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Layouts
import Quorvan.Cart
import Quorvan.Components
import Quorvan.Core
import Quorvan.Stock

// A product in the picker's list, over the batches that the bill takes of it.
ProductTile {
    id: root

    readonly property int batchCount: product.line.batches.length
    readonly property bool isNarrow: width < 480
    readonly property bool hasUnit: picker.stockType === ProductPicker.StockAdd && face.namesUnit

    function focusQuantity(batchId) {
        if (batchId) (batches.itemAt(0) as ChosenBatches).focusQuantity(batchId)
        else control.takeKeyboard()
    }

    implicitHeight: column.implicitHeight + 2 * Theme.Close
    control: offer
    takesTaps: false
    onBatchCountChanged: letGo() // another batch moves into the row of one that goes
    Component.onDestruction: batches.model = 0 // else they outlive their product

    Column {
        id: column
        x: Theme.Close
        y: Theme.Close
        width: parent.width - 2 * x
        spacing: Theme.Close

        RowLayout {
            width: parent.width
            spacing: 10

            ProductPicture { implicitWidth: 60; implicitHeight: 60; face: root.face; stockId: root.stockId }
            Column {
                id: texts
                Layout.fillWidth: true

                Row {
                    spacing: 6

                    Regular {
                        width: Math.min(implicitWidth, texts.width - (mark.visible ? 20 : 0))
                        text: root.face.title
                        fontWeight: Font.Bold
                        start: true
                        lines: 1
                        elide: Text.ElideMiddle
                    }
                    FoodMark { id: mark; anchors.verticalCenter: parent.verticalCenter; foodType: root.face.foodType }
                }
                Flow {
                    width: parent.width
                    spacing: 6

                    Semibold { visible: text !== ""; topPadding: 2; text: root.face.pricePerUnit; color: Theme.accent }
                    Tag {
                        text: root.face.isBatchTracked ? qsTr("batchtag") : root.face.isSerialTracked ? qsTr("serializedtag") : ""
                        color: Theme.accent
                    }
                }
                Flow {
                    width: parent.width

                    Detail { rightPadding: 6; text: root.face.purchasePrice; fontWeight: Font.Bold }
                    Detail { width: Math.min(implicitWidth, texts.width); text: root.face.details }
                }
            }
            GridLayout {
                columns: root.isNarrow ? 1 : 2
                columnSpacing: 6
                rowSpacing: 2

                ProductControl { id: offer; picker: root.picker; product: root.product; isCurrent: root.isCurrent }
                Item {
                    Layout.alignment: Qt.AlignRight
                    visible: root.isNarrow ? root.hasUnit : root.picker.stockType === ProductPicker.StockAdd
                    implicitWidth: root.isNarrow ? offer.implicitWidth : 76
                    implicitHeight: root.isNarrow ? 28 : 34

                    UnitChip {
                        anchors.fill: parent
                        visible: root.hasUnit
                        focusPolicy: activeFocus || root.isCurrent ? Qt.StrongFocus : Qt.ClickFocus
                        text: root.product.line.unitName
                        units: root.product.units
                        unitId: root.product.line.unitId
                        // The row may show another product by the time a unit is chosen.
                        property int askedFor
                        onClicked: askedFor = root.stockId
                        onChosen: unitId => root.picker.draft.selectUnitByIndex(askedFor, unitId)
                    }
                }
            }
        }
        Repeater {
            id: batches
            model: root.product.isOnBill && root.face.isBatchTracked ? 1 : 0

            ChosenBatches { width: column.width; picker: root.picker; product: root.product }
        }
    }

    component Detail: Regular {
        visible: text !== ""
        size: 11
        color: Theme.muted
        start: true
        lines: 1
    }
}
