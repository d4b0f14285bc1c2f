pragma ComponentBehavior: Bound
import QtQuick
import Quorvan.Dialogs
import Quorvan.Restaurant
import Quorvan.Stock

MasterPage {
    title: qsTr("Productcatalogue")
    list: MenuLabels
    emptyText: qsTr("masternolabels")
    onAddAsked: Dialogs.showAdaptiveSheet("MenuLabelSheet")
    delegate: MasterRow {
        required property int labelId
        required property string labelName

        name: labelName
        onClicked: Dialogs.showAdaptiveSheet("MenuLabelSheet", {labelId, labelName})
        onDeleteAsked: editor.deleteLabel(labelId, name)
    }

    MasterEditor { id: editor }
}
