import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core

// A sheet that answers with a time of day, typed or clicked.
//
//     Dialogs.childbottomsheet("TimePicker", {time: "09:00"}).then(time => ...)
SheetFrame {
    id: root

    property alias time: clock.time

    title: qsTr("pickatime")

    ClockTime { id: clock }
    Form {
        id: form
        onSubmitted: root.ThisPage.close(clock.time)

        RowLayout {
            spacing: Theme.Apart

            TimePickerPart {
                Layout.fillWidth: true
                heading: qsTr("clockhour")
                hasKeyboard: true
                from: 1
                to: 12
                value: clock.hour
                onChosen: value => clock.hour = value
            }
            TimePickerPart {
                Layout.fillWidth: true
                heading: qsTr("clockminute")
                from: 0
                to: 59
                value: clock.minute
                onChosen: value => clock.minute = value
            }
        }
        RowLayout {
            spacing: Theme.Close

            Half { text: "AM"; isOn: !clock.isPm; onClicked: clock.isPm = false }
            Half { text: "PM"; isOn: clock.isPm; onClicked: clock.isPm = true }
            Item { Layout.fillWidth: true }
            MyButton { implicitWidth: 110; implicitHeight: 40; text: qsTr("ok"); onClicked: form.submit() }
        }
    }

    component Half: MyButton {
        property bool isOn

        implicitWidth: 64
        implicitHeight: 40
        textsize: Theme.Body
        color: isOn ? Theme.accent : "transparent"
        bordercolor: isOn ? color : Theme.line
        textColor: isOn ? Theme.textOn(color) : Theme.text
        Accessible.role: Accessible.RadioButton
        Accessible.checked: isOn
    }
}
