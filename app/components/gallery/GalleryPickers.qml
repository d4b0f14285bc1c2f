import QtQuick
import Quorvan.Components

GallerySection {
    id: root

    readonly property var states: ["Andhra Pradesh", "Bihar", "Dadra and Nagar Haveli and Daman and Diu (Union Territory, with its own code)", "Goa", "Gujarat", "Karnataka", "Kerala", "Madhya Pradesh", "Maharashtra", "Punjab", "Rajasthan", "Tamil Nadu", "Uttar Pradesh"]
    readonly property var bills: [
        {id: 2041, due: "₹ 1,250.00"}, {id: 2057, due: "₹ 310.00"}, {id: 2063, due: "₹ 4,999.50"}
    ]

    title: "Pickers"

    AllDropdownTrigger {
        width: 260
        heading: "State"
        title: "Select state"
        hintText: "Select"
        items: root.states
        onChanged: state => selectedItem = state
    }
    AllDropdownTrigger {
        width: 260
        title: "Select Invoice"
        hintText: "Select Invoice"
        showLabel: true
        multiple: true
        isCheckbox: true
        items: root.bills
        itemLabel: bill => "INV-" + bill.id
        subtitleBuilder: bill => bill.due
        selectedItems: [root.bills[1]]
        onChangedMultiple: bills => selectedItems = bills
    }
    AllDropdownTrigger { width: 260; hintText: "Disabled"; items: []; enabled: false }
    AllDropdownTrigger { width: 260; hintText: "Loading"; items: []; isLoading: true }
    Zorvik_Dropdown {
        width: 120
        items: ["Mr.", "Mrs.", "Miss"]
        selectedItem: "Mr."
        onChanged: title => selectedItem = title
    }
    Zorvik_Dropdown {
        width: 260
        hint: "Select Business Category"
        multiple: true
        items: ["Bakery", "Café", "Electrical goods, home appliances and their repair", "Grocery", "Hardware", "Pharmacy", "Sweets"]
        onChangedMultiple: categories => selectedItems = categories
        function rule(categories) { return categories.length ? "" : "Please select a category" }
    }
    MyButton {
        text: "Select unit"
        onClicked: AppRoutes.gotoAllDropdown(["Kilogram", "Gram"], unit => unit, unit => text = unit, text, null, "Select unit")
    }
}
