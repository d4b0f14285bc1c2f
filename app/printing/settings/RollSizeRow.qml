pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core

// How wide the paper of a receipt printer is.
RowLayout {
    id: root

    required property bool isNarrow
    readonly property Item last: narrow
    signal chosen(isNarrow: bool)

    component Width: OptionButton {
        Layout.minimumWidth: 60
        Layout.preferredWidth: 80
        Layout.maximumWidth: 80
        implicitHeight: 32
        textsize: Theme.Small
    }

    spacing: Theme.Close

    Regular { Layout.rightMargin: Theme.Tight; text: qsTr("rollsize"); size: Theme.Small; color: Theme.muted }
    Width { text: "80 mm"; isChosen: !root.isNarrow; onClicked: root.chosen(false) }
    Width { id: narrow; text: "58 mm"; isChosen: root.isNarrow; onClicked: root.chosen(true) }
    Item { Layout.fillWidth: true }
}
