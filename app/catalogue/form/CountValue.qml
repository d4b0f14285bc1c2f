import QtQuick
import Quorvan.Catalogue
import Quorvan.Components

// A whole number.
ValueField {
    id: root

    property string before // the typing began

    validator: QuantityFormatter {}
    onActiveFocusChanged: { before = text; typing.state = QuantityTyping.Resting }
    onTextEdited: {
        if (typing.takes()) return
        typed.set(key, before)
        selectAll()
    }
    onTapped: typing.beginAnew()
    Keys.onPressed: event => typing.hear(event)

    QuantityTyping { id: typing; input: root }
}
