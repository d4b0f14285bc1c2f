import QtQuick
import QtQuick.Layouts
import Quorvan.Catalogue
import Quorvan.Components
import Quorvan.Core

FormSection {
    id: root

    required property ProductEditor editor
    readonly property ProductDetails details: editor.details
    readonly property EntryList rows: details.hasBatches ? editor.batches : details.hasSerialNumbers ? editor.imeiSerials : null

    title: qsTr("sectionstock")
    summary: rows ? tracking.text : details.hasQuantity && quantity.text ? `${quantity.text} ${quantity.unit}`.trim() : ""
    isFaulty: quantity.fault !== "" || since.fault !== "" || low.fault !== "" || (rows !== null && rows.isChanged && rows.isFaulty)

    SwitchValue { typed: root.details; key: "is_inventory_manage"; off: "2"; label: qsTr("keepstock") }
    RowLayout {
        visible: root.details.isStockKept
        spacing: Theme.Close

        ChoiceValue {
            id: tracking
            typed: root.details
            key: "tracking_type"
            label: qsTr("trackedby")
            items: [
                {value: "none", label: qsTr("trackedquantity")},
                {value: "batch", label: qsTr("productbatches")},
                {value: "imei_serial", label: qsTr("trackedserials")}
            ]
            onChanged: if (root.details.hasBatches) root.editor.batches.beginWith(root.details.values.qty)
        }
        CountValue { id: low; typed: root.details; key: "low_stock_alert"; hint: qsTr("lowstockat") }
    }
    RowLayout {
        visible: root.details.hasQuantity
        spacing: Theme.Close

        ValueField {
            id: quantity

            readonly property string unit: root.editor.packagingVariants.unitOfFigures

            typed: root.details
            key: "qty"
            hint: unit ? Texts.fill(qsTr("quantityinstockof"), {unit: unit}) : qsTr("quantityinstock")
            maximumLength: 12
            validator: DecimalInputFormatter { decimals: 3 }
        }
        DayValue { id: since; typed: root.details; key: "stock_date"; hint: qsTr("stockasof") }
    }
    BatchList { visible: root.details.hasBatches; isShown: visible; batches: root.editor.batches }
    SerialList { visible: root.details.hasSerialNumbers; isShown: visible; serials: root.editor.imeiSerials }
}
