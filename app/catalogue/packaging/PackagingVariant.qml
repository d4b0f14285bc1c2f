import QtQuick
import QtQuick.Layouts
import Quorvan.Catalogue
import Quorvan.Components
import Quorvan.Core

// A unit that holds several of the base unit, such as a box.
FormEntry {
    id: root

    required property ProductEditor editor
    property string baseName

    first: unit

    RowLayout {
        Layout.rightMargin: root.binWidth
        spacing: Theme.Close

        UnitValue { id: unit; typed: root.entry; label: qsTr("packagingunit"); offers: root.editor.offers }
        CountValue {
            typed: root.entry
            key: "conversion_qty"
            hint: root.baseName ? Texts.fill(qsTr("packagingholdsof"), {unit: root.baseName}) : qsTr("packagingholds")
        }
    }
    PriceFields { Layout.bottomMargin: Theme.Close; typed: root.entry }
    Flow {
        Layout.fillWidth: true
        Layout.bottomMargin: Theme.Close
        spacing: Theme.Apart

        CustomeCheckbox {
            visible: root.entry.values.allow_sale !== "0"
            label: qsTr("firstonsale")
            value: root.entry.values.is_default_sale === "1"
            onChanged: on => root.editor.packagingVariants.takeFirst(root.entry, "is_default_sale", on)
        }
        CustomeCheckbox {
            visible: root.entry.values.allow_purchase !== "0"
            label: qsTr("firstonpurchase")
            value: root.entry.values.is_default_purchase === "1"
            onChanged: on => root.editor.packagingVariants.takeFirst(root.entry, "is_default_purchase", on)
        }
    }
    OwnPrices { Layout.bottomMargin: Theme.Close; editor: root.editor; unit: root.entry.values.unit_id ?? "" }
}
