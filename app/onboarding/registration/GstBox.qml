import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core

// Whether the business is registered for GST.
Rectangle {
    id: root

    property alias value: toggle.value
    signal changed(bool value)

    implicitHeight: row.implicitHeight + 2 * Theme.Near
    radius: Theme.BoxRadius
    color: Qt.alpha(Theme.accent, 0.07)

    RowLayout {
        id: row
        anchors { fill: parent; margins: Theme.Near }
        spacing: Theme.Near

        ColumnLayout {
            spacing: 2

            Semibold { Layout.fillWidth: true; text: toggle.text; start: true }
            Regular { Layout.fillWidth: true; text: qsTr("enable"); size: Theme.Small; color: Theme.muted; start: true }
        }
        CustomToggleSwitch { id: toggle; text: qsTr("gstreg"); onChanged: on => root.changed(on) }
    }
}
