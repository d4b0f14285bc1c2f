import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core

// A text that is read-only until its pencil is pressed, and saved by its check mark. Enter does either.
TextFormFieldUnderline {
    id: root

    required property bool isOpen
    required property string editText // what the pencil does
    required property string missingText
    signal open
    signal save

    function rule(text) { return text === "" ? missingText : "" }

    function act() {
        DoubleClick.dropRest()
        forceActiveFocus()
        if (isOpen) return save()
        open()
        cursorPosition = length
    }

    Layout.fillWidth: true
    readOnly: !isOpen
    autoScroll: isOpen
    Keys.onReturnPressed: event => { if (!event.isAutoRepeat) act() }
    Keys.onEnterPressed: event => { if (!event.isAutoRepeat) act() }

    suffix: IconButton {
        text: root.isOpen ? qsTr("save") : root.editText
        iconName: root.isOpen ? "check" : "edit"
        iconSize: 20
        iconColor: root.isOpen ? Theme.text : Theme.accent
        focusPolicy: Qt.NoFocus
        onClicked: root.act()
    }
}
