import QtQuick
import Quorvan.Components
import Quorvan.Core
import Quorvan.Server

// Says of a list on the dashboard that it is on its way, has failed or is empty.
Item {
    id: root

    required property ListLoader list
    readonly property bool isEmpty: list.model.count === 0

    implicitHeight: !isEmpty ? words.noticeHeight + Theme.Tight : list.lastFailed || list.wasLoaded ? 190 : 68

    ListStates {
        id: words
        anchors { fill: parent; leftMargin: Theme.Apart; rightMargin: Theme.Apart }
        list: root.list
        isEmpty: root.isEmpty
        emptyText: qsTr("nobillsyet")
    }
}
