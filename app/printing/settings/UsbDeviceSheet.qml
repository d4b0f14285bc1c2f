import Quorvan.Printing

// Its answer is the installed printer that it has saved.
SearchSheet {
    required property ActivePrinter active

    type: "usb"
    title: qsTr("usbprinters")
    status: qsTr("printersinstalled")
    emptyText: qsTr("noinstalledprinters")
    connectedId: active?.liveId ?? ""
    offersConnect: true
    onChosen: printer => { if (printer.id !== connectedId) connector.connectTo(printer) }

    PrinterConnector { id: connector }
}
