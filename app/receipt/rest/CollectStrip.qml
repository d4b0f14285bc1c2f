import QtQuick
import Quorvan.Components
import Quorvan.Core
import Quorvan.Receipt

// Takes what is still due of the sale below it.
Item {
    id: root

    required property BillInvoiceScreenState page
    signal keyboardReturned // the button goes

    implicitHeight: button.visible ? button.height + 2 * Theme.Close : 0

    RestCollection { id: rest; page: root.page }
    MyButton {
        id: button
        x: Theme.Apart
        y: Theme.Close
        width: parent.width - 2 * x
        implicitHeight: 40
        visible: rest.due !== ""
        focusPolicy: Qt.TabFocus // a click leaves the keyboard with the receipt
        iconName: "payments"
        isiconfirst: true
        text: Texts.fill(qsTr("collectrest"), {amount: rest.due})
        textsize: Theme.Body
        onClicked: rest.collect()
        onVisibleChanged: if (!visible && focus) root.keyboardReturned()
    }
}
