import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core

// Stands where rows would be, and says why there are none.
ColumnLayout {
    id: root

    property string iconName
    property string title
    property string message

    spacing: Theme.Close

    Rectangle {
        Layout.alignment: Qt.AlignHCenter
        implicitWidth: 80
        implicitHeight: 80
        radius: 40
        color: Theme.touched(Theme.page, true, false)

        Icon { anchors.centerIn: parent; name: root.iconName; size: 44; color: Theme.muted }
    }
    Semibold { Layout.fillWidth: true; text: root.title; size: Theme.Title }
    Regular { Layout.fillWidth: true; text: root.message; color: Theme.muted; maximumLineCount: 4; elide: Text.ElideRight }
}
