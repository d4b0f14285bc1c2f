import QtQuick
import QtQuick.Layouts
import Quorvan.Bills
import Quorvan.Components
import Quorvan.Core
import Quorvan.Settings

// The number of the next sale, and what stands before the numbers of each type of bill.
SetupCard {
    id: root

    required property InvoiceSetupState setup

    HeadingTextFormField {
        Layout.fillWidth: true
        enabled: root.setup.canSetCounter
        hint: qsTr("billnumber")
        validator: DigitInputFormatter { digits: 9 }
        text: root.setup.saleCounter
        onTextEdited: root.setup.saleCounter = text
    }
    Regular {
        Layout.fillWidth: true
        visible: BillList.wasLoaded && !root.setup.canSetCounter
        text: qsTr("billnolocked")
        size: Theme.Small
        color: Theme.muted
        start: true
    }
    RetryNotice {
        Layout.fillWidth: true
        implicitHeight: 56
        visible: BillList.lastFailed && !BillList.wasLoaded
        text: qsTr("billnounknown")
        busy: BillList.loading
        onRetried: BillList.retry()
    }
    HeadingTextFormField {
        Layout.fillWidth: true
        hint: qsTr("sellprefix")
        text: root.setup.salePrefix
        onTextEdited: root.setup.salePrefix = text
    }
    HeadingTextFormField {
        Layout.fillWidth: true
        hint: qsTr("salereturnprefix")
        text: root.setup.saleReturnPrefix
        onTextEdited: root.setup.saleReturnPrefix = text
    }
    HeadingTextFormField {
        Layout.fillWidth: true
        hint: qsTr("purcprefix")
        text: root.setup.purchasePrefix
        onTextEdited: root.setup.purchasePrefix = text
    }
    HeadingTextFormField {
        Layout.fillWidth: true
        hint: qsTr("returnprefix")
        text: root.setup.purchaseReturnPrefix
        onTextEdited: root.setup.purchaseReturnPrefix = text
    }
}
