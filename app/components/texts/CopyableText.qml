import QtQuick
import Quorvan.Components
import Quorvan.Core

// A text that people copy from the screen: a bill number, a phone number, an address.
TextEdit {
    property int size: Theme.Body

    readOnly: true
    textFormat: TextEdit.PlainText
    wrapMode: TextEdit.Wrap
    selectByMouse: true
    activeFocusOnPress: true
    color: Theme.text
    selectionColor: Theme.accent
    selectedTextColor: Theme.textOn(selectionColor)
    font.family: "Manrope"
    font.pixelSize: size

    EditMenu {}
}
