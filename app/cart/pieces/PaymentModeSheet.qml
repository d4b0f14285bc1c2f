import QtQuick
import QtQuick.Layouts
import Quorvan.Cart
import Quorvan.Components
import Quorvan.Core

// Chooses the payment method of a bill.
SheetFrame {
    id: root

    required property PaymentChoice payment

    title: qsTr("billpaymentmode")

    Choices {
        id: choices
        Component.onCompleted: {
            const methods = Array.from(root.payment.methods)
            offer(methods, method => method.name, null)
            chosen = methods.filter(method => method.id === root.payment.method.id)
            list.begin()
        }
    }
    ChoiceList {
        id: list
        Layout.fillWidth: true
        Layout.preferredHeight: Math.max(48, Math.min(contentHeight, 0.6 * root.Window.height))
        focus: true
        choices: choices
        Keys.onPressed: event => event.accepted = !(event.isAutoRepeat && event.text) && take(event.key)
        onTaken: method => {
            root.payment.choose(method.id)
            ThisPage.close()
        }
    }
}
