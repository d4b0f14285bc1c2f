import QtQuick
import QtQuick.Templates as T
import Quorvan.Core

// A field for addresses and notes, which grows with its text.
T.TextArea {
    id: root

    property string headingtext
    property string hint
    property string error
    property alias surface: frame.surface

    function rule(text) { return "" } // as in HeadingTextFormField

    function validate() {
        error = rule(text)
        return error === ""
    }

    implicitWidth: 240
    implicitHeight: topPadding + contentHeight + bottomPadding
    topPadding: frame.above + Theme.Near
    bottomPadding: frame.below + Theme.Near
    leftPadding: Theme.Near
    rightPadding: Theme.Near

    textFormat: TextEdit.PlainText
    wrapMode: TextEdit.Wrap
    color: Theme.text
    opacity: enabled ? 1 : 0.6
    selectionColor: Theme.accent
    selectedTextColor: Theme.textOn(selectionColor)
    selectByMouse: true
    font.family: "Manrope"
    font.pixelSize: Theme.Body
    Accessible.name: headingtext || hint

    onTextChanged: if (activeFocus) validate()
    Keys.onTabPressed: nextItemInFocusChain().forceActiveFocus(Qt.TabFocusReason)
    Keys.onBacktabPressed: nextItemInFocusChain(false).forceActiveFocus(Qt.BacktabFocusReason)

    EditMenu {}
    FieldFrame {
        id: frame
        z: -1
        anchors.fill: parent
        heading: root.headingtext
        label: root.headingtext ? "" : root.hint
        error: root.error
        focused: root.activeFocus
        filled: root.length > 0 || root.preeditText !== ""
    }
}
