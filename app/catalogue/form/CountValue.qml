import QtQuick
import Quorvan.Catalogue
import Quorvan.Components
import Quorvan.Dialogs

// A whole number. It refuses a fraction as a QuantityStepper does: without its point, 1.5 would be 15.
ValueField {
    property string before // the typing began
    property bool isRefusing: false // the rest of a fraction

    function refuse() {
        if (!isRefusing) Messages.showWarning(qsTr("wholequantitiesonly"))
        isRefusing = true
        typed.set(key, before)
        selectAll()
    }

    validator: QuantityFormatter { digits: 6 }
    onActiveFocusChanged: { before = text; isRefusing = false }
    onTextEdited: if (isRefusing || !acceptableInput) refuse()
    Keys.onPressed: event => { if (event.key === Qt.Key_Backspace || event.key === Qt.Key_Delete) isRefusing = false }
}
