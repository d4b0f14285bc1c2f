import QtQuick
import QtQuick.Layouts
import Quorvan.Catalogue
import Quorvan.Components
import Quorvan.Core
import Quorvan.Navigation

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
        suggestions: root.editor.suggestions.names
        isLoading: root.editor.suggestions.autocompleteLoading
        onSearch: text => root.editor.suggestions.search(text)
        onSelected: index => root.editor.takeSuggestion(index)
        onTextEdited: { root.details.set("product_name", text); validate() }

        function rule(text) { return root.details.faults.product_name ?? "" }
    }
    RowLayout {
        spacing: Theme.Close

        ChoiceValue {
            id: unit
            enabled: !root.editor.baseUnit.isFixed
            typed: root.editor.packagingVariants.base
            key: "unit_id"
            label: qsTr("Unit")
            items: root.editor.offers.units
        }
        PriceValue { typed: root.editor.packagingVariants.base; key: "sale_price"; hint: qsTr("pricesale") }
    }
    FormNote { visible: root.editor.packagingVariants.isFixed; text: qsTr("unitisfixed") }
    FormNote {
        visible: root.editor.baseUnit.former !== ""
        text: Texts.fill(qsTr("otherbaseunit"), {former: root.editor.baseUnit.former, unit: unit.text})
    }
    FormNote { visible: root.details.hasBatches && root.editor.batches.count > 0; text: qsTr("batchesownprices") }
    RetryNotice {
        Layout.fillWidth: true
        visible: root.editor.offers.failed
        text: qsTr("choicesnotloaded")
        busy: root.editor.offers.loading
        onRetried: root.editor.offers.load()
    }
    FormButton {
        visible: unit.items.length === 0 && !root.editor.offers.loading && !root.editor.offers.failed
        text: qsTr("chooseownunits")
        onClicked: PanelNavigationProvider.push("UnitList")
    }

    component Kind: OptionButton {
        implicitHeight: 38
        textsize: Theme.Body
    }
}
