import QtQuick
import Quorvan.Core

// The mark of vegetarian (1) and non-vegetarian (2) food.
Rectangle {
    id: root

    required property int foodType

    visible: foodType === 1 || foodType === 2
    width: 14
    height: 14
    radius: 2
    color: Theme.paper
    border.color: foodType === 1 ? Theme.good : Theme.alert
    Accessible.role: Accessible.Graphic
    Accessible.name: foodType === 1 ? qsTr("vegetarian") : qsTr("nonvegetarian")

    Rectangle { anchors.centerIn: parent; width: 8; height: 8; radius: 4; color: root.border.color }
}
