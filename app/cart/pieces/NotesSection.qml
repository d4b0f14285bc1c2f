import QtQuick
import QtQuick.Layouts
import Quorvan.Cart
import Quorvan.Components
import Quorvan.Core
import QtQuick.Templates as T

// The note of a bill.
ColumnLayout {
    id: root

    required property DraftText note
    readonly property int most: 150

    spacing: Theme.Tight

    Regular { Layout.topMargin: Theme.Close; text: qsTr("billnotes"); fontWeight: 600 }
    T.TextArea {
        id: field

        // What doesn't fit is what has just been typed or pasted, not the end of the note.
        function tell() {
            if (length > root.most) remove(cursorPosition - (length - root.most), cursorPosition)
            else if (text !== root.note.text) root.note.text = text
        }

        Layout.fillWidth: true
        implicitHeight: Math.max(78, contentHeight + topPadding + bottomPadding)
        padding: 10
        text: root.note.text
        textFormat: TextEdit.PlainText
        wrapMode: TextEdit.Wrap
        selectByMouse: true
        color: Theme.text
        selectionColor: Theme.accent
        selectedTextColor: Theme.textOn(selectionColor)
        font.family: "Manrope"
        font.pixelSize: 13
        Accessible.name: qsTr("billnotes")
        onTextChanged: tell()
        Keys.onTabPressed: nextItemInFocusChain(true).forceActiveFocus(Qt.TabFocusReason)
        Keys.onBacktabPressed: nextItemInFocusChain(false).forceActiveFocus(Qt.BacktabFocusReason)
        background: FieldFrame { focused: field.activeFocus; filled: field.length > 0; radius: Theme.Close }

        EditMenu {}
        Regular {
            x: field.leftPadding
            y: field.topPadding
            visible: field.length === 0 && field.preeditText === ""
            text: qsTr("typeyournote")
            size: 13
            color: Theme.muted
        }
    }
    Regular { Layout.alignment: Qt.AlignRight; text: `${field.length}/${root.most}`; size: 11; color: Theme.muted }
}
