import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core

// Answers true when the user wants to try again.
Item {
    implicitHeight: column.implicitHeight + 28 + 36
    ThisPage.cancelButton: cancel

    ColumnLayout {
        id: column
        anchors { fill: parent; leftMargin: Theme.Far; rightMargin: Theme.Far; topMargin: 28; bottomMargin: 36 }
        spacing: Theme.Close

        Icon { Layout.alignment: Qt.AlignHCenter; Layout.bottomMargin: Theme.Close; name: "wifi_off"; size: 48; color: Theme.failure }
        Regular { Layout.fillWidth: true; text: qsTr("nointernet"); size: 18; fontWeight: Font.DemiBold }
        Regular { Layout.fillWidth: true; text: qsTr("nointernetadvice"); color: Theme.muted }
        RowLayout {
            Layout.topMargin: Theme.Apart
            spacing: Theme.Near

            MyButton {
                Layout.fillWidth: true
                Layout.preferredWidth: 1
                focus: true
                text: qsTr("retry")
                color: Theme.failure
                fontWeight: Font.DemiBold
                radius: 12
                onClicked: ThisPage.close(true)
            }
            MyButton {
                id: cancel
                Layout.fillWidth: true
                Layout.preferredWidth: 1
                text: qsTr("cancel")
                color: "transparent"
                textColor: Theme.muted
                onClicked: ThisPage.close(false)
            }
        }
    }
}
