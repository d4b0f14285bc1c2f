import QtQuick
import Quorvan.Catalogue
import Quorvan.Components

// A whole number.
ValueField {
    id: root

    property string before // the typing began

    validator: QuantityFormatter { digits: 6 }
    onActiveFocusChanged: { before = text; fraction.isOn = false }
    onTextEdited: {
        if (!fraction.refuses()) return
        typed.set(key, before)
        selectAll()
    }
    onPressed: fraction.isOn = false
    Keys.onPressed: event => fraction.hear(event)

    FractionRefusal { id: fraction; input: root }
}
