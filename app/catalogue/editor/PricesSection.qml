import QtQuick
import QtQuick.Layouts
import Quorvan.Catalogue
import Quorvan.Core

FormSection {
    id: root

    required property ProductEditor editor

    title: qsTr("sectionprices")
    summary: slab.text

    RowLayout {
        spacing: Theme.Close

        AmountValue { typed: root.editor.packagingVariants.base; key: "purchase_price"; hint: qsTr("pricepurchase") }
        AmountValue { typed: root.editor.packagingVariants.base; key: "mrp"; hint: qsTr("pricemrp") }
    }
    RowLayout {
        spacing: Theme.Close

        ChoiceValue { id: slab; typed: root.editor.details; key: "gst_slab"; label: qsTr("taxslab"); items: root.editor.offers.gstSlabs }
        AmountValue { typed: root.editor.details; key: "sale_discount"; hint: qsTr("pricediscount") }
    }
    RowLayout {
        spacing: Theme.Close

        AmountValue { typed: root.editor.details; key: "wholesale_price"; hint: qsTr("pricewholesale") }
        CountValue { typed: root.editor.details; key: "min_wholesale_qty"; hint: qsTr("wholesalefrom") }
    }
    FormNote { text: qsTr("pricesincludetax") }
}
