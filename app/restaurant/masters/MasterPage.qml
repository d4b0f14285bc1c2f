pragma ComponentBehavior: Bound
import QtQuick
import Quorvan.Components
import Quorvan.Core
import Quorvan.Server

// A list to add to.
FocusScope {
    id: root

    property alias title: bar.title
    required property ListLoader list
    property alias delegate: rows.delegate
    property alias emptyText: rows.emptyText
    signal addAsked

    Component.onCompleted: list.refresh() // other tills change it, too

    Rectangle { anchors.fill: parent; color: Theme.page }
    CustomAppBar {
        id: bar
        width: root.width
        leading: CustomBackButton {}
        actions: [
            RefreshButton { list: root.list },
            MyButton { implicitWidth: 88; implicitHeight: 36; text: qsTr("add"); textsize: Theme.Body; onClicked: root.addAsked() }
        ]
    }
    ServerListView { id: rows; anchors { fill: parent; topMargin: bar.height } focus: true; list: root.list }
}
