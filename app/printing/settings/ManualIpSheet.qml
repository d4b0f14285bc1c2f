import Quorvan.Printing

AddressSheet {
    title: qsTr("enterprinteripaddress")
    message: qsTr("manualsamewifi")
    ifEmpty: qsTr("manualnoip")
    ifInvalid: qsTr("manualinvalidip")
}
