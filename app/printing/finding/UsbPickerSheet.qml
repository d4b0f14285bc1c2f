import Quorvan.Core
import Quorvan.Printing

SearchSheet {
    type: "usb"
    title: qsTr("selectusbprinter")
    status: qsTr("printersinstalled")
    emptyText: qsTr("nousbprinter")
    onChosen: printer => ThisPage.close(printer)
}
