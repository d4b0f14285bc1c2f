import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core
import Quorvan.Printing

// Its answer is the network printer for a bill: one that was found, or the one at a typed address.
SearchSheet {
    type: "wifi"
    title: qsTr("selectwifiprinter")
    status: qsTr("billsamewifi")
    busyText: qsTr("scanningnetwork")
    emptyText: qsTr("noprintertypeip")
    listHeight: 200
    listFocus: false
    onChosen: printer => ThisPage.close(printer)

    AddressEntry { id: entry; ifInvalid: qsTr("billinvalidip") }

    Form {
        id: form
        onSubmitted: entry.submit(field.text)

        AddressField { id: field; headingtext: qsTr("billtypeip") }
        MyButton { Layout.fillWidth: true; text: qsTr("connectandprint"); onClicked: form.submit() }
    }
}
