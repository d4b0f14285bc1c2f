pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core

// How wide the paper of a receipt printer is, in mm.
RowLayout {
    id: root

    required property int rollWidth
    readonly property Item last: narrow
    signal chosen(width: int)

    component Width: OptionButton {
        Layout.minimumWidth: 60
        Layout.preferredWidth: 80
        Layout.maximumWidth: 80
        implicitHeight: 32
        textsize: Theme.Small
    }

    spacing: Theme.Close

    Regular { Layout.rightMargin: Theme.Tight; text: qsTr("rollsize"); size: Theme.Small; color: Theme.muted }
    Width { text: "80 mm"; isChosen: root.rollWidth === 80; onClicked: root.chosen(80) }
    Width { id: narrow; text: "58 mm"; isChosen: root.rollWidth === 58; onClicked: root.chosen(58) }
    Item { Layout.fillWidth: true }
}
