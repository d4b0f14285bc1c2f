import Quorvan.Catalogue
import Quorvan.Components
import Quorvan.Core

// Names the batches that go on costing what they do, whatever the price beside it.
FormNote {
    required property ProductEditor editor
    required property string unit // "": the base unit
    readonly property string batches: editor.details.hasBatches ? editor.batches.ownPrices[unit] ?? "" : ""

    visible: batches !== ""
    text: Texts.fill(qsTr("batchesatownprice"), {batches: batches})
}
