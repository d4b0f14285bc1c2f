import QtQuick
import Quorvan.Components
import Quorvan.Restaurant
import Quorvan.Server

// Says at the foot of a screen that stays open all day when what it shows may be old, unless the view of `list` says
// so itself.
RetryNotice {
    required property ListLoader list
    readonly property bool isLive: LiveChannel.isConnected || connecting.running

    liesBelow: true
    // The floor, too, has its lines and totals from the kitchen display.
    shown: list.wasLoaded && !list.lastFailed && (!isLive || RestaurantProvider.kitchenDisplay.lastFailed)
    text: RestaurantProvider.kitchenDisplay.lastFailed ? qsTr("listnotrefreshed") : qsTr("restaurantnotlive")
    busy: list.loading
    onRetried: RestaurantProvider.refresh()

    // At the start the lists may be faster than the channel.
    Timer { id: connecting; interval: 2000; running: true }
}
