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
        text: Texts.fill(qsTr("pageisopen"), {name: parent.name})
        size: 18
    }
}
