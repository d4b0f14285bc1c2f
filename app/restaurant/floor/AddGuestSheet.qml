pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core
import Quorvan.Restaurant

// Seats a guest at a table.
SheetFrame {
    id: root

    property int tableId
    property int freeSeats

    title: qsTr("flooraddguest")

    GuestForm { id: guest }
    Form {
        id: form
        onSubmitted: {
            DoubleClick.dropSecondTap() // it would count as a click on something else, with the dishes behind it
            guest.submit(root.tableId, Number(seats.text), label.text)
        }

        HeadingTextFormField { id: label; Layout.fillWidth: true; focus: true; hint: qsTr("floorguestname"); maximumLength: 50 }
        HeadingTextFormField {
            id: seats
            function rule(text) {
                return text >= 1 && text <= root.freeSeats ? "" : Texts.fill(qsTr("floorseatsrule"), {most: root.freeSeats})
            }
            Layout.fillWidth: true
            hint: qsTr("floorseats")
            text: "1"
            validator: DigitInputFormatter { digits: 3 }
            onTapped: selectAll()
        }
        MyButton { Layout.fillWidth: true; text: qsTr("add"); onClicked: form.submit() }
    }
}
