import QtQuick
import Quorvan.Components
import Quorvan.Core

// A picker without rows.
Item {
    id: root

    required property string query

    Column {
        anchors.centerIn: parent
        width: parent.width - 2 * Theme.Apart
        spacing: Theme.Near

        Icon {
            anchors.horizontalCenter: parent.horizontalCenter
            name: "search_off"
            size: 48
            color: Theme.muted
            opacity: 0.4
        }
        Regular {
            width: parent.width
            text: root.query ? Texts.fill(qsTr("noresultsfor"), {text: root.query}) : qsTr("noitems")
            color: Theme.muted
        }
    }
}
