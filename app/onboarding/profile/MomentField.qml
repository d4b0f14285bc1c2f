import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core

// A day or a time under its heading, pressed to choose another.
ColumnLayout {
    id: root

    property string heading
    property string text
    property string iconName
    signal clicked

    Layout.fillWidth: true
    spacing: 6

    Regular { Layout.fillWidth: true; Layout.preferredWidth: 100; text: root.heading; start: true; lines: 1 }
    SimpleContainer {
        Layout.fillWidth: true
        implicitWidth: 100
        implicitHeight: Theme.FieldHeight
        leftPadding: 40
        radius: Theme.FieldRadius
        bordercolor: Theme.line
        Accessible.name: root.heading + " " + root.text
        contentItem: Regular { text: root.text; start: true; lines: 1 }
        onClicked: root.clicked()

        Icon { x: Theme.Near; anchors.verticalCenter: parent.verticalCenter; name: root.iconName; size: 20; color: Theme.muted }
    }
}
