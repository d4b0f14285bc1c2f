import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core

// The two buttons under a sheet's field.
RowLayout {
    id: root

    property alias text: confirm.text
    signal confirmed

    spacing: Theme.Near

    MyButton {
        Layout.fillWidth: true
        Layout.preferredWidth: 1
        text: qsTr("cancel")
        color: "transparent"
        bordercolor: Theme.line
        textColor: Theme.text
        onClicked: ThisPage.close()
    }
    MyButton { id: confirm; Layout.fillWidth: true; Layout.preferredWidth: 1; onClicked: root.confirmed() }
}
