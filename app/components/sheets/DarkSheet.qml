import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core
import Quorvan.Navigation

// A picture on black, with what is done next below it.
FocusScope {
    id: root

    property string title
    property alias next: next.text
    property alias ready: next.enabled
    default property alias content: stage.data
    signal accepted

    implicitHeight: Responsive.isMobile ? Window.height : Math.min(Window.height * 0.9, 560)
    ThisPage.cancelButton: cancel

    Rectangle {
        anchors.fill: parent
        radius: Responsive.isMobile ? 0 : 20
        color: Theme.stage
    }
    ColumnLayout {
        anchors { fill: parent; margins: Theme.Apart }
        spacing: Theme.Apart

        Regular { Layout.fillWidth: true; text: root.title; size: Theme.Title; color: Theme.stageText }
        Item {
            id: stage
            Layout.fillWidth: true
            Layout.fillHeight: true
        }
        RowLayout {
            spacing: Theme.Near
            MyButton {
                id: cancel
                Layout.fillWidth: true
                Layout.preferredWidth: 1
                text: qsTr("cancel")
                color: Theme.stage
                bordercolor: Qt.alpha(Theme.stageText, 0.4)
                onClicked: ThisPage.close()
            }
            MyButton {
                id: next
                Layout.fillWidth: true
                Layout.preferredWidth: 1
                focus: true
                text: qsTr("done")
                color: Theme.stageText
                onClicked: root.accepted()
            }
        }
    }
}
