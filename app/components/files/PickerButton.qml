import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core

// One of the places to take a file from.
SimpleContainer {
    id: root

    required property string iconName
    required property string answer

    Layout.fillWidth: true
    Layout.preferredWidth: 1
    padding: Theme.Close
    radius: Theme.BoxRadius
    color: "transparent"
    onClicked: ThisPage.close(answer)

    contentItem: ColumnLayout {
        spacing: Theme.Close

        Rectangle {
            Layout.alignment: Qt.AlignHCenter
            implicitWidth: 50
            implicitHeight: 50
            radius: 25
            color: "transparent"
            border.color: Theme.accent

            Icon { anchors.centerIn: parent; name: root.iconName; size: 30; color: Theme.accent }
        }
        Regular { Layout.fillWidth: true; text: root.text; fontWeight: Font.Bold }
    }
}
