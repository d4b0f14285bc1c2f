import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core

// Stands in the place of what could not be loaded.
ColumnLayout {
    id: root

    property string title: qsTr("loadfailed")
    property string reason
    signal retried

    spacing: Theme.Close

    Icon { Layout.alignment: Qt.AlignHCenter; name: "cloud_off"; size: 40; color: Theme.muted }
    Semibold { Layout.fillWidth: true; text: root.title; size: Theme.Body }
    Regular {
        Layout.fillWidth: true
        visible: text !== ""
        text: root.reason
        size: Theme.Small
        color: Theme.muted
        maximumLineCount: 3
        elide: Text.ElideRight
    }
    MyButton {
        Layout.alignment: Qt.AlignHCenter
        Layout.topMargin: Theme.Tight
        implicitHeight: 40
        leftPadding: Theme.Far
        rightPadding: Theme.Far
        text: qsTr("retry")
        textsize: Theme.Body
        onClicked: root.retried()
    }
}
