import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core

// What a wide window shows beside its main pane while no page is open there.
Rectangle {
    id: root

    color: Theme.darkMode ? Theme.stage : Theme.page

    Flickable {
        anchors.fill: parent
        contentHeight: Math.max(height, column.implicitHeight + 2 * Theme.Far)
        boundsBehavior: Flickable.StopAtBounds

        ColumnLayout {
            id: column
            anchors.centerIn: parent
            width: Math.min(parent.width - 2 * Theme.Far, 440)
            spacing: Theme.Near

            Picture {
                Layout.alignment: Qt.AlignHCenter
                Layout.preferredWidth: 1.25 * Layout.preferredHeight
                Layout.preferredHeight: Math.min(Math.max(0.4 * root.height, 80), 320, 0.8 * column.width)
                image: "assets/svg/emptypicture.svg"
                cover: false
                fallbackIcon: ""
            }
            Semibold {
                Layout.fillWidth: true
                text: qsTr("businessinsync")
                size: 22
            }
            Regular {
                Layout.fillWidth: true
                text: qsTr("businessinsynchow")
                size: Theme.Small
                color: Theme.muted
            }
        }
    }
}
