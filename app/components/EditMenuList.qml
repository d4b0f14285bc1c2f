import QtQuick
import QtQuick.Templates as T
import Quorvan.Core

// Cut, copy, paste. The keyboard and the selection stay in the text.
T.Popup {
    id: root

    required property var text // a TextInput or a TextEdit

    function run(action) {
        close()
        action()
    }

    parent: text
    width: 180
    height: rows.height + 2 * padding
    padding: 1
    margins: Theme.Close
    focus: false

    background: Rectangle {
        radius: Theme.Close
        color: Theme.raised
        border.color: Theme.line
    }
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
