pragma ComponentBehavior: Bound
import QtQuick
import Quorvan.Dialogs
import Quorvan.Restaurant

MasterPage {
    title: qsTr("Tables")
    list: RestaurantProvider.tableList
    emptyText: qsTr("floornotables")
    onAddAsked: Dialogs.showAdaptiveSheet("TableSheet")
    delegate: MasterRow {
        required property int tableId
        required property string tableName
        required property string tableCode
        required property int capacity

        name: tableName || tableCode
        details: (tableCode ? `${tableCode} · ` : "") + `${qsTr("floorseats")} ${capacity}`
        onClicked: Dialogs.showAdaptiveSheet("TableSheet", {tableId, tableName, tableCode, seats: String(capacity)})
        onDeleteAsked: editor.deleteTable(tableId, name)
    }

    MasterEditor { id: editor }
}
