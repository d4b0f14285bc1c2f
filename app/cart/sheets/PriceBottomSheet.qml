import QtQuick
import QtQuick.Layouts
import Quorvan.Cart
import Quorvan.Components
import Quorvan.Core
import Quorvan.Stock

// Asks for another price of a line or of one of its batches.
LineSheet {
    id: root

    property alias draft: priceForm.draft
    property alias stockId: priceForm.stockId
    property alias batchId: priceForm.batchId

    Component.onCompleted: {
        title = priceForm.title()
        name.text = priceForm.line.record.fullName
        price.headingtext = priceForm.priceLabel()
        price.text = priceForm.price()
        unit.text = priceForm.unit()
        price.selectAll()
    }
    onFinished: form.submit()

    PriceForm { id: priceForm }
    NameSuggestions { id: offers }

    Form {
        id: form
        onSubmitted: priceForm.save(price.text)

        AutoCompleteField {
            id: name

            function rule(text) { return text.trim() === "" ? qsTr("enterpname") : "" }

            Layout.fillWidth: true
            headingtext: qsTr("productname")
            minChars: 3
            suggestions: offers.names
            isLoading: offers.autocompleteLoading
            onSearch: text => offers.search(text)
        }
        HeadingTextFormField {
            id: price

            function rule(text) { return priceForm.faultOf(text) }

            Layout.fillWidth: true
            focus: true
            inputMethodHints: Qt.ImhFormattedNumbersOnly
            validator: DecimalInputFormatter { decimals: 6 }
            prefix: Semibold { text: "₹" }
            suffix: Regular { id: unit; visible: text !== ""; rightPadding: Theme.Close; color: Theme.muted }
        }
        MyButton {
            Layout.alignment: Qt.AlignHCenter
            Layout.topMargin: 4
            implicitWidth: root.width / 2
            implicitHeight: 40
            text: qsTr("save")
            onClicked: root.finished()
        }
    }
}
