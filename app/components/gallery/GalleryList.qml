import QtQuick
import Quorvan.Components
import Quorvan.Core
import Quorvan.Server

// A small page with a list from the server.
Rectangle {
    id: root

    required property string title
    required property ListLoader list

    width: 368
    height: 250
    color: Theme.page
    border.color: Theme.divider

    Semibold { x: Theme.Apart; height: refresh.height; text: root.title; size: Theme.Body }
    RefreshButton { id: refresh; anchors.right: parent.right; list: root.list }

    ServerListView {
        anchors { fill: parent; margins: 1; topMargin: refresh.height }
        list: root.list
        delegate: Regular {
            required property string name
            x: Theme.Apart
            height: 40
            text: name
        }
    }
}
