import Quorvan.Catalogue
import Quorvan.Components
import Quorvan.Core

// Asks whether to delete a product, and does it. It stays open when that fails.
ConfirmSheet {
    property alias stockId: deletion.stockId

    title: qsTr("deleteproductquestion")
    message: deletion.name
    iconName: "delete"
    confirm: qsTr("delete")
    confirmColor: Theme.danger
    suggestsCancel: true
    closesOnConfirm: false
    onConfirmed: deletion.confirm()

    ProductDeletion { id: deletion }
}
