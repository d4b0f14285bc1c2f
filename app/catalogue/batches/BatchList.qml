pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Layouts
import Quorvan.Catalogue
import Quorvan.Components
import Quorvan.Core

ColumnLayout {
    id: root

    required property Batches batches
    property bool isShown: true // rows are made only then
    property bool forPurchase: false

    spacing: Theme.Near

    FormNote { visible: root.batches.isFixed; text: qsTr("listisfixed") }
    Repeater {
        model: root.isShown ? root.batches.entries : null

        BatchEntry {
            enabled: !root.batches.isFixed
            list: root.batches
            units: root.batches.units
            forPurchase: root.forPurchase
            onLeaving: add.forceActiveFocus()
        }
    }
    FormNote { visible: !root.batches.isFixed; text: qsTr("batchprices") }
    FormButton {
        id: add
        visible: !root.batches.isFixed
        text: qsTr("addbatch")
        onClicked: root.batches.addRow(root.forPurchase)
    }
}
