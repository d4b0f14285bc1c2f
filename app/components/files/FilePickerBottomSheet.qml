import QtQuick.Layouts
import Quorvan.Components

// Where a picture or document is to come from. FilePicker opens it.
SheetFrame {
    id: root

    property bool showRemove: false
    property bool showFiles: false
    property bool showCamera: false

    title: qsTr("action")

    RowLayout {
        Layout.fillWidth: true

        PickerButton { focus: true; text: qsTr("gallery"); iconName: "photo_library"; answer: "gallery" }
        PickerButton { visible: root.showCamera; text: qsTr("camera"); iconName: "photo_camera"; answer: "camera" }
        PickerButton { visible: root.showFiles; text: qsTr("file"); iconName: "insert_drive_file"; answer: "file" }
        PickerButton { visible: root.showRemove; text: qsTr("remove"); iconName: "close"; answer: "remove" }
    }
}
