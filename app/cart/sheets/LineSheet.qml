import QtQuick
import Quorvan.Cart
import Quorvan.Components

// A sheet about one line of a bill. F9 does what its button does, and then saves the bill.
SheetFrame {
    id: root

    signal finished

    Keys.onPressed: event => {
        event.accepted = event.key === Qt.Key_F9
        if (!event.accepted || event.isAutoRepeat) return
        finished()
        billKey.handOn(event.key)
    }
    BillKey { id: billKey }
}
