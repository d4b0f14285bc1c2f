import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core

// What "Delete Account" has done, and what it has not.
SheetFrame {
    title: qsTr("devicesignedout")
    message: qsTr("accountstillexists")

    MyButton { Layout.fillWidth: true; focus: true; text: qsTr("ok"); onClicked: ThisPage.close() }
}
