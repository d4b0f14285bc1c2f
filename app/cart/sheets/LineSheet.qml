import QtQuick
import Quorvan.Cart
import Quorvan.Components
import Quorvan.Core

// A sheet about one line of a bill. F9 does what its button does, and then saves the bill.
SheetFrame {
    id: root

    signal finished

    Keys.onPressed: event => event.accepted = billKey.take(event.key, event.isAutoRepeat)
    BillKey { id: billKey; onPressed: root.finished() }
    Connections { target: ThisPage.page; function onFinishAsked() { root.finished() } }
}
