import QtQuick
import QtQuick.Layouts
import Quorvan.Catalogue
import Quorvan.Core

FormSection {
    id: root

    required property ProductEditor editor

    title: qsTr("sectionprices")
    summary: slab.text
    isFaulty: Array.from([purchase, mrp, discount, wholesale, least]).some(field => field.fault !== "")

    RowLayout {
        spacing: Theme.Close

        PriceValue { id: purchase; typed: root.editor.packagingVariants.base; key: "purchase_price"; hint: qsTr("pricepurchase") }
        PriceValue { id: mrp; typed: root.editor.packagingVariants.base; key: "mrp"; hint: qsTr("pricemrp") }
    }
    RowLayout {
        spacing: Theme.Close

        ChoiceValue { id: slab; typed: root.editor.details; key: "gst_slab"; label: qsTr("taxslab"); items: root.editor.offers.gstSlabs }
        PriceValue { id: discount; typed: root.editor.details; key: "sale_discount"; hint: qsTr("pricediscount") }
    }
    RowLayout {
        spacing: Theme.Close

        PriceValue { id: wholesale; typed: root.editor.details; key: "wholesale_price"; hint: qsTr("pricewholesale") }
        CountValue { id: least; typed: root.editor.details; key: "min_wholesale_qty"; hint: qsTr("wholesalefrom") }
    }
    FormNote { text: qsTr("pricesincludetax") }
}
