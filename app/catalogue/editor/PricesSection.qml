import QtQuick
import QtQuick.Layouts
import Quorvan.Catalogue
import Quorvan.Components
import Quorvan.Core

FormSection {
    id: root

    required property ProductEditor editor

    title: qsTr("sectionprices")
    summary: editor.details.isTaxed ? "" : slab.text
    isFaulty: Array.from([purchase, mrp, discount, wholesale, least]).some(field => field.fault !== "")

    RowLayout {
        spacing: Theme.Close

        PriceValue { id: purchase; typed: root.editor.packagingVariants.base; key: "purchase_price"; hint: qsTr("pricepurchase") }
        PriceValue { id: mrp; typed: root.editor.packagingVariants.base; key: "mrp"; hint: qsTr("pricemrp") }
    }
    TaxValue { id: slab; visible: !root.editor.details.isTaxed; editor: root.editor }
    FormNote { text: qsTr("pricesincludetax") }
    Rectangle { Layout.fillWidth: true; implicitHeight: 1; color: Theme.line }
    FormNote { text: qsTr("pricesonlykept") }
    PriceValue { id: discount; typed: root.editor.details; key: "sale_discount"; hint: qsTr("pricediscount") }
    RowLayout {
        spacing: Theme.Close

        PriceValue { id: wholesale; typed: root.editor.details; key: "wholesale_price"; hint: qsTr("pricewholesale") }
        CountValue { id: least; typed: root.editor.details; key: "min_wholesale_qty"; hint: qsTr("wholesalefrom") }
    }
}
