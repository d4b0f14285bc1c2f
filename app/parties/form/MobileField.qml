import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core

// The mobile number of a party. Bind `number`: `typed` only asks for another.
DropdownTextfield {
    property string number
    signal typed(string number)

    // The formatter also tidies a number that is only shown, such as "+91 98220 12345", and calls that an edit.
    property bool isShowing: false

    function rule(text) { return text.trim() === "" ? " " : "" }

    headingtext: qsTr("mobilenumber")
    hint: qsTr("tendigitnumber")
    inputMethodHints: Qt.ImhDigitsOnly
    validator: DigitInputFormatter { digits: 10; dialCode: "91" }
    suffix: Icon { name: "contact_phone"; size: 20; color: Theme.muted; Layout.rightMargin: Theme.Close }
    onTextEdited: if (!isShowing) typed(text)
    onNumberChanged: {
        isShowing = true
        if (text !== number) text = number
        isShowing = false
    }
}
