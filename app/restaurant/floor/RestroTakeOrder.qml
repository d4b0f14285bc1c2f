import QtQuick
import Quorvan.Components
import Quorvan.Core
import Quorvan.Navigation
import Quorvan.Restaurant

// A guest's order as a page of its own: beside the floor, or over it in a narrow window.
TakeOrderView {
    id: root

    property FloorState floorState // it closes with that floor

    onClosed: { DoubleClick.dropSecondTap(); ThisPage.close() } // the bill beneath has its buttons there
    Component.onCompleted: DoubleClick.dropSecondTap() // a dish lies where the guest was

    Connections {
        target: PanelPageScope.page
        function onKeyboardReturned() { root.takeDishes() } // its guest was tapped again
    }
}
