import Quorvan.Components
import Quorvan.Core
import Quorvan.Printing

// Asks for the address of a network printer; its answer is the printer there, not yet tried.
SheetFrame {
    property alias ifEmpty: entry.ifEmpty
    property alias ifInvalid: entry.ifInvalid
    property alias takesNames: entry.takesNames

    messageColor: Theme.muted

    AddressEntry { id: entry }

    Form {
        id: form
        onSubmitted: entry.submit(field.text)

        AddressField { id: field; headingtext: qsTr("printeripaddress") }
        CancelOrConfirm { text: qsTr("connectprinter"); onConfirmed: form.submit() }
    }
}
