import QtQuick
import Quorvan.Core
import Quorvan.Restaurant

// A guest's order as a page of its own: beside the floor, or over it in a narrow window.
TakeOrderView {
    property FloorState floorState // it closes with that floor

    onClosed: ThisPage.close()
}
