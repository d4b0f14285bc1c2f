import QtQuick
import QtQuick.Layouts
import Quorvan.Core
import Quorvan.Components

GallerySection {
    title: "Fields"

    Form {
        width: 260
        onSubmitted: result.text = "Submitted"

        HeadingTextFormField { Layout.fillWidth: true; headingtext: "With a heading"; hint: "Name" }
        HeadingTextFormField {
            Layout.fillWidth: true
            hint: "Amount"
            text: "1250.50"
            validator: DecimalInputFormatter {}
            prefix: Regular { text: "₹" }
        }
        HeadingTextFormField { Layout.fillWidth: true; hint: "With an error"; text: "22AAA"; error: "Not a GST number" }
        MyButton { Layout.fillWidth: true; text: "Save"; onClicked: parent.submit() }
        Regular { id: result; Layout.fillWidth: true; text: "Enter goes through the form" }
    }
    Column {
        width: 260
        spacing: Theme.Near

        HeadingTextFormField { width: parent.width; hint: "Disabled"; text: "Asha Stores"; enabled: false }
        Inputtextwithlabeltext { width: parent.width; hint: "Address"; text: "12 Market Road\nIndore, Madhya Pradesh" }
        Inputtextwithlabeltext { width: parent.width; hint: "Notes" }
        Inputtextwithlabeltext { width: parent.width; hint: "Five lines at most"; text: "One\nTwo\nThree\nFour\nFive\nSix\nSeven" }
        TextFormFieldLogin { width: parent.width; hint: "Website"; prefix: Icon { name: "link"; size: 20 } }
        TextFormFieldUnderline { width: parent.width; text: "Underlined"; suffix: Icon { name: "edit"; size: 18 } }
    }
    Column {
        width: 260
        spacing: Theme.Near

        SearchFieldWidget { width: parent.width; hint: "Search" }
        InputFormField { width: parent.width; hint: "Search products"; text: "Paneer" }
        Zorvik_Dropdown { width: parent.width; hint: "Position"; items: ["Owner", "Manager", "Cashier"]; onChanged: position => selectedItem = position }
        DropdownTextfield {
            width: parent.width
            headingtext: "Mobile number"
            hint: "10-digit phone number"
            searchRole: "mobile"
            textRole: "label"
            nameRole: "name"
            idRole: "userId"
            items: ListModel {
                ListElement { userId: 7; name: "Asha Verma"; mobile: "9826012345"; label: "Asha Verma, 9826012345" }
                ListElement { userId: 8; name: "Ravi Kumar"; mobile: "9826098260"; label: "Ravi Kumar, 9826098260" }
            }
        }
        AutoCompleteField { width: parent.width; hint: "Product, after three letters"; suggestions: ["Paneer Tikka", "Paneer Butter Masala"] }
    }
}
