import Quorvan.Components

// What can be done with something that is to leave the program. Share opens it.
SheetFrame {
    id: root

    property bool hasText: false
    property bool hasFile: false

    title: qsTr("share")

    SheetAction { focus: root.hasFile; visible: root.hasFile; text: qsTr("savecopy"); iconName: "save_alt"; answer: "save" }
    SheetAction { visible: root.hasFile; text: qsTr("openfolder"); iconName: "folder_open"; answer: "folder" }
    SheetAction { focus: !root.hasFile; visible: root.hasText; text: qsTr("copytext"); iconName: "content_copy"; answer: "copy" }
}
