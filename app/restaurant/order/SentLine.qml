import QtQuick
import Quorvan.Core
import Quorvan.Restaurant

// A line of a GuestWatch, with its kitchen status.
FixedLine {
    required property int kitchenStatus
    required property string nameWithUnit

    name: nameWithUnit
    isCancelled: kitchenStatus === KitchenStatus.Cancelled
    status: isCancelled ? qsTr("orderlinecancelled")
        : kitchenStatus === KitchenStatus.Served ? qsTr("orderlineserved")
        : kitchenStatus === KitchenStatus.Ready ? qsTr("orderlineready") : qsTr("orderlineinkitchen")
    tone: isCancelled ? Theme.danger
        : kitchenStatus === KitchenStatus.Served ? Theme.muted
        : kitchenStatus === KitchenStatus.Ready ? "#16A34A" : "#D97706"
}
