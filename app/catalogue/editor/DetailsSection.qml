import QtQuick
import QtQuick.Layouts
import Quorvan.Catalogue
import Quorvan.Components
import Quorvan.Core

FormSection {
    id: root

    required property ProductEditor editor
    readonly property ProductDetails details: editor.details

    title: qsTr("sectiondetails")
    summary: variant.text

    RowLayout {
        spacing: Theme.Close

        ValueField { id: variant; typed: root.details; key: "variant_name"; hint: qsTr("variantname") }
        ChoiceValue {
            visible: items.length > 0
            typed: root.details
            key: "sub_category_id"
            label: qsTr("productcategory")
            items: root.editor.offers.categories
        }
    }
    RowLayout {
        visible: root.details.isFood || label.items.length > 1
        spacing: Theme.Close

        ChoiceValue {
            visible: root.details.isFood
            typed: root.details
            key: "food_type"
            label: qsTr("foodtype")
            items: [{value: "0", label: qsTr("nochoice")}, {value: "1", label: qsTr("foodveg")}, {value: "2", label: qsTr("foodnonveg")}]
        }
        ChoiceValue {
            id: label
            visible: items.length > 1
            typed: root.details
            key: "menu_label_id"
            label: qsTr("productmenulabel")
            items: root.editor.offers.menuLabels
        }
    }
    SwitchValue { visible: root.details.isFood; typed: root.details; key: "iskot_allow"; label: qsTr("goestokitchen") }
    Inputtextwithlabeltext {
        Layout.fillWidth: true
        hint: qsTr("productdescription")
        text: root.details.values.description ?? ""
        onTextEdited: root.details.set("description", text)
    }
}
