import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core

// The two buttons under a sheet's field.
RowLayout {
    id: root

    property alias text: confirm.text
    signal confirmed

    spacing: Theme.Near

    OutlineButton {
        Layout.fillWidth: true
        Layout.preferredWidth: 1
        text: qsTr("cancel")
        onClicked: ThisPage.close()
    }
    MyButton { id: confirm; Layout.fillWidth: true; Layout.preferredWidth: 1; onClicked: root.confirmed() }
}
