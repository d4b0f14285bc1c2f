pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core
import Quorvan.Onboarding

// One award: its name, when it was given, and its photos.
ColumnLayout {
    id: root

    required property BusinessAwardRecognitionState recognition
    required property int index
    required property int key
    required property string name
    required property int month
    required property int year
    required property var images
    signal removed

    function begin() {
        parent.ensurePolished() // the page scrolls to a new field only if that has its place
        nameField.forceActiveFocus(Qt.TabFocusReason)
    }

    spacing: Theme.Near

    RowLayout {
        Semibold { Layout.fillWidth: true; text: Texts.fill(qsTr("awardnumber"), {number: root.index + 1}); start: true }
        BinButton { visible: root.index > 0; onClicked: root.removed() }
    }
    TextFormFieldLogin {
        id: nameField
        Layout.fillWidth: true
        focus: root.key === 1
        hint: qsTr("awardname")
        text: root.name
        onTextEdited: root.recognition.setName(root.key, text)
    }
    RowLayout {
        spacing: Theme.Apart

        Zorvik_Dropdown {
            Layout.fillWidth: true
            implicitWidth: 100
            items: root.recognition.months
            itemLabel: month => root.recognition.monthName(month)
            selectedItem: root.month
            onChanged: month => root.recognition.setMonth(root.key, month)
        }
        Zorvik_Dropdown {
            Layout.fillWidth: true
            implicitWidth: 100
            items: root.recognition.years
            itemLabel: year => String(year)
            selectedItem: root.year
            onChanged: year => root.recognition.setYear(root.key, year)
        }
    }
    Flow {
        Layout.fillWidth: true
        spacing: Theme.Near

        Repeater {
            model: root.images.length // the list is a new one after each letter of the name

            PhotoTile {
                required property int index

                width: 100
                file: root.images[index] ?? ""
                onRemoved: { upload.forceActiveFocus(); root.recognition.removeImage(root.key, index) }
            }
        }
        UploadBox {
            id: upload
            width: 100
            height: 100
            padding: Theme.Tight
            iconSize: 16
            busy: activeFocus && root.recognition.picker.busy
            title: qsTr("uploadawardphoto")
            onClicked: root.recognition.pickAwardImage(root.key)
        }
    }
}
