import Quorvan.Printing

AddressSheet {
    title: qsTr("enterprinterip")
    message: qsTr("kotsamewifi")
    ifInvalid: qsTr("kotinvalidip")
    takesNames: true
}
