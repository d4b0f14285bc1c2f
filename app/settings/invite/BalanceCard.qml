import QtQuick
import Quorvan.Components
import Quorvan.Core

// How many points the user has.
Rectangle {
    id: root

    required property string balance

    implicitHeight: column.height + 2 * Theme.Apart
    gradient: Gradient {
        GradientStop { position: 0; color: Qt.alpha(Theme.primaryColor, 0.35) }
        GradientStop { position: 1; color: Qt.alpha(Theme.primaryColor, 0.1) }
    }

    Column {
        id: column
        anchors.centerIn: parent
        spacing: Theme.Tight

        Regular { anchors.horizontalCenter: parent.horizontalCenter; text: qsTr("yourcurrentbalance") }
        Row {
            anchors.horizontalCenter: parent.horizontalCenter

            Regular { id: number; text: root.balance + " "; size: 30; fontWeight: Font.Bold; color: Theme.accent }
            Semibold { anchors.baseline: number.baseline; text: " " + qsTr("pts"); size: Theme.Title; color: Theme.accent }
        }
    }
}
