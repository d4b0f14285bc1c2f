import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core

// What the owner of the account does to sign this computer in.
Rectangle {
    implicitHeight: steps.implicitHeight + 40
    radius: Theme.BoxRadius
    color: Theme.raised
    border.color: Theme.edge

    ColumnLayout {
        id: steps
        anchors { fill: parent; margins: 20 }
        spacing: 10

        CopyableText {
            Layout.fillWidth: true
            Layout.bottomMargin: 5
            text: qsTr("scansteps")
            size: 18
            font.weight: 700
        }
        Repeater {
            model: [qsTr("scanstepopen"), qsTr("scanstepmenu"), qsTr("scansteplink"), qsTr("scansteppoint"),
                    qsTr("scanstephere"), qsTr("scansteplogout")]

            RowLayout {
                id: step

                required property string modelData

                spacing: 0

                Regular {
                    Layout.alignment: Qt.AlignTop
                    text: "• "
                    size: 15
                }
                CopyableText {
                    Layout.fillWidth: true
                    text: step.modelData
                    size: 15
                }
            }
        }
    }
}
