pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core
import Quorvan.Devices

// Narrows the list of devices to some operating systems.
SheetFrame {
    title: qsTr("filter")
    closesByCrossOnly: true

    LinkedFiltterState { id: filter }

    Semibold { text: qsTr("filterdevice") }
    RowLayout {
        spacing: 6

        Repeater {
            model: [qsTr("all"), "Android", "IOS", "Windows", "macOS"]

            FilterChip {
                required property int index
                required property string modelData

                text: modelData
                isOn: Array.from(filter.selectedOs).includes(index)
                onClicked: filter.toggleOs(index)
            }
        }
    }
    Semibold { Layout.topMargin: Theme.Close; text: qsTr("Activesince") }
    RowLayout {
        spacing: 6

        Repeater {
            model: [qsTr("day"), qsTr("days"), qsTr("month"), qsTr("months")]

            FilterChip {
                required property int index
                required property string modelData

                text: modelData
                isOn: filter.activeSince === index
                onClicked: filter.activeSince = index
            }
        }
    }
    RowLayout {
        Layout.topMargin: Theme.Apart
        spacing: Theme.Near

        OutlineButton {
            Layout.fillWidth: true
            Layout.preferredWidth: 100
            text: qsTr("reset")
            onClicked: filter.reset()
        }
        MyButton {
            Layout.fillWidth: true
            Layout.preferredWidth: 200
            focus: true
            text: qsTr("filter")
            onClicked: filter.apply()
        }
    }
}
