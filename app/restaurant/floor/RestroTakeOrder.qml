import QtQuick
import Quorvan.Core
import Quorvan.Navigation
import Quorvan.Restaurant
import Quorvan.Stock

// A guest's order as a page of its own: beside the floor, or over it in a narrow window.
TakeOrderView {
    id: root

    property FloorState floorState // it closes with that floor

    onClosed: ThisPage.close()

    Connections {
        target: PanelPageScope.page
        function onOpenedAgain() { // its guest was tapped again
            Stock.freshen()
            root.takeDishes()
        }
    }
}
