import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core
import Quorvan.Media

Rectangle {
    id: root

    signal manage

    implicitHeight: row.implicitHeight + 2 * Theme.Close
    color: MediaLook.banner

    RowLayout {
        id: row
        anchors { left: parent.left; right: parent.right; verticalCenter: parent.verticalCenter; margins: Theme.Near }

        Regular { Layout.fillWidth: true; text: qsTr("accessphoto"); size: Theme.Small; color: MediaLook.ink; start: true }
        SimpleContainer {
            text: qsTr("manage")
            color: root.color
            padding: Theme.Tight
            contentItem: Regular { text: qsTr("manage"); size: Theme.Small; color: Theme.success; font.underline: true }
            onClicked: root.manage()
        }
    }
}
