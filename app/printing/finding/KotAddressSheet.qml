import Quorvan.Printing

AddressSheet {
    title: qsTr("enterprinterip")
    message: qsTr("kotsamewifi")
    ifEmpty: ifInvalid
    ifInvalid: qsTr("kotinvalidip")
    takesNames: true
}
