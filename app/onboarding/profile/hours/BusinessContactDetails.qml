pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core
import Quorvan.Onboarding

// When the business is open.
ProfileColumn {
    id: root

    readonly property var dayNames: ["", qsTr("monday"), qsTr("tuesday"), qsTr("wednesday"), qsTr("thursday"),
                                     qsTr("friday"), qsTr("saturday"), qsTr("sunday")]

    BusinessContactDetailsState { id: week }
    Regular { Layout.fillWidth: true; text: qsTr("stayintouch"); color: Theme.muted; start: true }
    Flow {
        Layout.fillWidth: true
        spacing: Theme.Close

        Repeater {
            model: week.days

            MyButton {
                required property int day
                required property bool isOpen

                width: 100
                height: 40
                leftPadding: Theme.Tight
                rightPadding: Theme.Tight
                radius: height / 2
                text: root.dayNames[day]
                textsize: Theme.Body
                color: isOpen ? Theme.accent : Theme.page
                bordercolor: Theme.accent
                textColor: isOpen ? Theme.textOn(color) : Theme.accent
                Accessible.role: Accessible.CheckBox
                Accessible.checked: isOpen
                onClicked: week.toggleDay(day)
            }
        }
    }
    Semibold { Layout.topMargin: Theme.Close; visible: week.isAnyOpen; text: qsTr("workinghours"); size: Theme.Title }
    Repeater {
        model: week.days

        RowLayout {
            id: hours

            required property int day
            required property bool isOpen
            required property string startText
            required property string endText

            visible: isOpen
            spacing: Theme.Near

            MomentField { heading: root.dayNames[hours.day]; iconName: "schedule"; text: hours.startText; onClicked: week.selectTime(hours.day, true) }
            MomentField { Layout.alignment: Qt.AlignBottom; iconName: "schedule"; text: hours.endText; onClicked: week.selectTime(hours.day, false) }
        }
    }
    RowLayout {
        Layout.topMargin: Theme.Close

        Regular { Layout.fillWidth: true; text: dayOff.text; start: true }
        CustomToggleSwitch { id: dayOff; text: qsTr("todaysoff"); onChanged: on => value = on }
    }
}
