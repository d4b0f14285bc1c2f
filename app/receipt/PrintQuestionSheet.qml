import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core

// Its answer is "print", or "change" to choose the printer first.
SheetFrame {
    title: qsTr("billprint")
    message: qsTr("billprintquestion")

    RowLayout {
        spacing: Theme.Near

        MyButton {
            Layout.fillWidth: true
            Layout.preferredWidth: 1
            focus: true
            text: qsTr("yes")
            onClicked: ThisPage.close("print")
        }
        OutlineButton {
            Layout.fillWidth: true
            Layout.preferredWidth: 1
            text: qsTr("no")
            onClicked: ThisPage.close()
        }
    }
    MyButton {
        Layout.fillWidth: true
        implicitHeight: 40
        text: qsTr("billchangeprinter")
        textsize: Theme.Body
        iconName: "swap_horiz"
        isiconfirst: true
        color: "transparent"
        textColor: Theme.accent
        onClicked: ThisPage.close("change")
    }
}
