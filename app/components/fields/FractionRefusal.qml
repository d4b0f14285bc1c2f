import QtQuick
import Quorvan.Dialogs

// Has a field with a QuantityFormatter refuse a fraction to its last digit: without its point, 1.5 would be 15. The
// field puts back what stood there before.
QtObject {
    required property TextInput input
    property bool isOn: false // the rest of a fraction may come

    // True: what has just been typed is no part of a whole number.
    function refuses() {
        if (!isOn && input.acceptableInput) return false
        if (!isOn) Messages.showWarning(qsTr("wholequantitiesonly"))
        isOn = true
        return true
    }

    // Who erases, or selects anew, means another quantity.
    function hear(event) {
        if (event.key === Qt.Key_Backspace || event.key === Qt.Key_Delete || event.matches(StandardKey.SelectAll)) isOn = false
    }
}
