import QtQuick
import Quorvan.Components
import Quorvan.Core

// Cut, copy, paste. The keyboard and the selection stay in the text.
FieldPopup {
    id: root
    objectName: "editMenu"

    required property var text // a TextInput or a TextEdit
    readonly property bool isInText: text.activeFocus

    function run(action) {
        close()
        action()
    }

    parent: text
    width: 180
    height: rows.height + 2 * padding
    margins: Theme.Close
    focus: false
    onIsInTextChanged: if (!isInText) close() // a key may have opened a page over it

    Shortcut { sequence: "Escape"; enabled: root.visible; onActivated: root.close() } // the text would take it
    Column {
        id: rows
        width: parent.width

        OfferRow {
            width: parent.width
            visible: !root.text.readOnly
            enabled: root.text.selectedText !== ""
            text: qsTr("cut")
            onClicked: root.run(() => root.text.cut())
        }
        OfferRow {
            width: parent.width
            enabled: root.text.selectedText !== ""
            text: qsTr("copy")
            onClicked: root.run(() => root.text.copy())
        }
        OfferRow {
            width: parent.width
            visible: !root.text.readOnly
            enabled: root.text.canPaste
            text: qsTr("paste")
            onClicked: root.run(() => root.text.paste())
        }
        OfferRow {
            width: parent.width
            enabled: root.text.length > 0
            text: qsTr("selectall")
            onClicked: root.run(() => root.text.selectAll())
        }
    }
}
