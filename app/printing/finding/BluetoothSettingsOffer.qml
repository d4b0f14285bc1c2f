import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core
import Quorvan.Printing

// Leads to where the system pairs devices.
RowLayout {
    id: root

    signal accepted

    Regular { Layout.fillWidth: true; text: qsTr("didnotsee"); size: Theme.Small; color: Theme.muted; start: true }
    SmallButton { text: qsTr("bluesetting"); bordercolor: Theme.line; onClicked: root.accepted() }
}
