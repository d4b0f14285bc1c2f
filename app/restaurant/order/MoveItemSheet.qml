import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Restaurant

// Gives unsent portions of a dish to another guest of the table.
SheetFrame {
    id: root

    property alias guestId: item.guestId
    property alias dish: item.dish
    property var target: item.targets[0]

    title: qsTr("movetitle")
    message: item.summary

    MoveItem { id: item }
    Form {
        id: form
        onSubmitted: item.move(root.target?.guestId ?? 0, quantity.text)

        Zorvik_Dropdown {
            Layout.fillWidth: true
            items: item.targets
            itemLabel: guest => guest.label
            selectedItem: root.target
            onChanged: guest => root.target = guest
        }
        HeadingTextFormField {
            id: quantity
            Layout.fillWidth: true
            focus: true
            hint: qsTr("movequantity")
            text: "1"
            inputMethodHints: Qt.ImhDigitsOnly
            validator: QuantityFormatter {}
            Component.onCompleted: selectAll()
        }
        MyButton { Layout.fillWidth: true; text: qsTr("moveitem"); onClicked: form.submit() }
    }
}
