import QtQuick
import QtQuick.Layouts
import Quorvan.Cart
import Quorvan.Components
import Quorvan.Core
import Quorvan.Dialogs

// The payment method of a bill. Without any from the server the row is left out.
RowLayout {
    id: root

    required property PaymentChoice payment

    visible: payment.loading || payment.methods.length > 0
    height: 44

    Regular { Layout.fillWidth: true; text: qsTr("billpaymentmode"); fontWeight: 600; start: true; lines: 1 }
    Loading { visible: root.payment.loading; size: 24 }
    ChoiceChip {
        Layout.minimumWidth: 116
        implicitHeight: 38
        visible: !root.payment.loading
        text: root.payment.method.name
        textsize: Theme.Body
        onClicked: Dialogs.showAdaptiveSheet("PaymentModeSheet", {methods: root.payment.methods, chosenId: root.payment.method.id})
            .then(id => { if (id) root.payment.choose(id) })
    }
}
