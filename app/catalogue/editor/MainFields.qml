import QtQuick
import QtQuick.Layouts
import Quorvan.Catalogue
import Quorvan.Components
import Quorvan.Core

// What is enough to save: kind, name, unit and sale price.
ColumnLayout {
    id: root

    required property ProductEditor editor
    readonly property ProductDetails details: editor.details
    readonly property alias unitName: unit.text

    function begin() { name.forceActiveFocus() }

    spacing: Theme.Near

    RowLayout {
        spacing: Theme.Close

        Kind { text: qsTr("kindgoods"); isChosen: !root.details.isService; onClicked: root.details.isService = false }
        Kind { text: qsTr("kindservice"); isChosen: root.details.isService; onClicked: root.details.isService = true }
    }
    AutoCompleteField {
        id: name
        Layout.fillWidth: true
        hint: root.details.isService ? qsTr("nameofservice") : qsTr("nameofproduct")
        maximumLength: 200
        text: root.details.values.product_name ?? ""
        suggestions: root.editor.suggestions.marked
        textRole: "name"
        noteRole: "note"
        isLoading: root.editor.suggestions.autocompleteLoading
        onSearch: text => root.editor.suggestions.search(text)
        onSelected: index => root.editor.takeSuggestion(index)
        onTextEdited: { root.details.set("product_name", text); validate() }

        function rule(text) { return root.details.faults.product_name ?? "" }
    }
    GridLayout {
        id: offer

        readonly property bool isBroken: root.details.isTaxed && root.width < 420 // into two rows

        columns: root.details.isTaxed && !isBroken ? 3 : 2
        columnSpacing: Theme.Close
        rowSpacing: Theme.Near

        UnitValue {
            id: unit
            Layout.columnSpan: offer.isBroken ? 2 : 1
            enabled: !root.editor.baseUnit.isFixed
            typed: root.editor.packagingVariants.base
            label: qsTr("Unit")
            offers: root.editor.offers
        }
        PriceValue { typed: root.editor.packagingVariants.base; key: "sale_price"; hint: qsTr("pricesale") }
        TaxValue { visible: root.details.isTaxed; editor: root.editor }
    }
    OwnPrices { editor: root.editor; unit: "" }
    FormNote { visible: root.editor.packagingVariants.isFixed; text: qsTr("unitisfixed") }
    FormNote {
        visible: root.editor.baseUnit.former !== ""
        text: Texts.fill(qsTr("otherbaseunit"), {former: root.editor.baseUnit.former, unit: unit.text})
    }
    FormNote { visible: root.editor.baseUnit.isFixed && !root.editor.packagingVariants.isFixed; text: qsTr("batchesinthisunit") }
    RetryNotice {
        Layout.fillWidth: true
        visible: root.editor.offers.failed
        text: qsTr("choicesnotloaded")
        busy: root.editor.offers.loading
        onRetried: root.editor.offers.load()
    }

    component Kind: OptionButton {
        implicitHeight: 38
        textsize: Theme.Body
    }
}
