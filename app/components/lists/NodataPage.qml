import QtQuick
import Quorvan.Components
import Quorvan.Core

// What a notification opens that leads to no page of its own.
Rectangle {
    property string name

    color: Theme.page

    Semibold {
        anchors.centerIn: parent
        width: parent.width - 2 * Theme.Apart
        text: parent.name + " is Open"
        size: 18
    }
}
