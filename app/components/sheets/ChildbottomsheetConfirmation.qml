import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core

// A small confirmation with one button. Its answer is true.
SheetFrame {
    id: root

    property alias subtitle: root.message
    property alias confirm: button.text

    MyButton {
        id: button
        Layout.fillWidth: true
        implicitHeight: 40
        focus: true
        text: qsTr("ok")
        textsize: Theme.Body
        fontWeight: Font.Bold
        onClicked: ThisPage.close(true)
    }
}
