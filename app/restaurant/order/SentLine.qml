import QtQuick
import Quorvan.Core
import Quorvan.Restaurant

// A line of a GuestWatch, with its kitchen status.
FixedLine {
    required property int kitchenStatus
    required property bool isForKitchen // a bottle of water is not
    required property string nameWithUnit

    name: nameWithUnit
    isCancelled: kitchenStatus === KitchenStatus.Cancelled
    status: isCancelled ? qsTr("orderlinecancelled")
        : !isForKitchen ? ""
        : kitchenStatus === KitchenStatus.Served ? qsTr("orderlineserved")
        : kitchenStatus === KitchenStatus.Ready ? qsTr("orderlineready") : qsTr("orderlineinkitchen")
    tone: isCancelled ? Theme.danger
        : kitchenStatus === KitchenStatus.Served ? Theme.muted
        : kitchenStatus === KitchenStatus.Ready ? RestaurantLook.ready : RestaurantLook.waiting
}
