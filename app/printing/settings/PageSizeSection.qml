pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core
import Quorvan.Printing

// For printing through the system's dialog.
SettingsSection {
    id: root

    required property PrinterSettings settings

    title: qsTr("selectsize")

    RowLayout {
        spacing: Theme.Close

        Repeater {
            model: ["A4", "A5"]

            MyButton {
                required property string modelData
                readonly property bool isChosen: root.settings.pageSize === modelData

                Layout.fillWidth: true
                Layout.preferredWidth: 1
                text: modelData
                color: "transparent"
                bordercolor: isChosen ? Theme.accent : Theme.line
                borderWidth: isChosen ? 2 : 1
                textColor: isChosen ? Theme.accent : Theme.muted
                fontWeight: isChosen ? Font.Bold : Font.Medium
                Accessible.role: Accessible.RadioButton
                Accessible.checked: isChosen
                onClicked: root.settings.pageSize = modelData
            }
        }
    }
    MyButton { Layout.fillWidth: true; text: qsTr("testprint"); onClicked: root.settings.testRegularPrint() }
}
