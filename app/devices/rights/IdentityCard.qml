import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core
import Quorvan.Devices

// The name by which the owner knows the device.
Rectangle {
    id: root

    required property PermissionPageState rights

    implicitHeight: column.implicitHeight + 2 * Theme.Apart
    radius: Theme.BoxRadius
    color: Theme.raised
    border.color: Theme.edge

    ColumnLayout {
        id: column
        anchors { fill: parent; margins: Theme.Apart }
        spacing: Theme.Near

        RowLayout {
            spacing: Theme.Near

            IconTile { iconName: "devices" }
            ColumnLayout {
                spacing: 0

                Semibold { text: qsTr("deviceidentity") }
                Regular { Layout.fillWidth: true; text: qsTr("deviceidentityhint"); size: Theme.Small; color: Theme.muted; start: true }
            }
        }
        HeadingTextFormField {
            Layout.fillWidth: true
            headingtext: qsTr("devicename")
            hint: qsTr("enterdevicename")
            surface: root.color
            text: root.rights.deviceName
            onTextEdited: root.rights.deviceName = text
        }
    }
}
