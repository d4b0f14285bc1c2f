import QtQuick
import Quorvan.Components
import Quorvan.Core
import Quorvan.Server

// Loads a list again, also by F5; it belongs in the title row. For anything else: `onClicked` and `busy`.
IconButton {
    id: root

    property ListLoader list
    property bool busy: list?.loading ?? false
    property bool awaited: false // it turns for the user's own wish, not with every quiet reload

    text: qsTr("refresh") + " (F5)"
    iconName: "refresh"
    iconColor: awaited ? "transparent" : Theme.text
    focusPolicy: Qt.TabFocus // a click leaves the keyboard in the search field
    onClicked: {
        list?.refresh()
        Qt.callLater(() => awaited = busy)
    }
    onBusyChanged: if (!busy) awaited = false

    Loading { anchors.centerIn: parent; size: 20; visible: root.awaited }
    FrontKey { key: Qt.Key_F5; onPressed: root.clicked() }
}
