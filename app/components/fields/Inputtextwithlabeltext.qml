import QtQuick
import QtQuick.Templates as T
import Quorvan.Components
import Quorvan.Core

// A field for addresses and notes, which grows with its text up to `lines`. In a form Enter goes on, and
// Shift+Enter begins a new line.
FocusScope {
    id: root

    property alias text: area.text
    property alias length: area.length
    property alias cursorPosition: area.cursorPosition
    property alias readOnly: area.readOnly
    property alias inputMethodHints: area.inputMethodHints
    property QtObject validator // what can be typed at all
    property string headingtext
    property string hint
    property string error
    property int lines: 5
    property alias surface: frame.surface
    signal textEdited

    function rule(text) { return "" } // as in HeadingTextFormField

    function validate() {
        error = rule(text)
        return error === ""
    }

    function selectAll() { area.selectAll() }

    implicitWidth: 240
    implicitHeight: frame.above + area.contentHeight * Math.min(1, lines / area.lineCount) + 2 * Theme.Near + frame.below
    opacity: enabled ? 1 : 0.6

    TapHandler { onTapped: area.forceActiveFocus(Qt.MouseFocusReason) }
    FieldFrame {
        id: frame
        anchors.fill: parent
        heading: root.headingtext
        label: root.headingtext ? "" : root.hint
        error: root.error
        focused: area.activeFocus
        filled: area.length > 0 || area.preeditText !== ""
    }
    Regular {
        anchors { fill: parent; margins: Theme.Near; topMargin: frame.above; bottomMargin: frame.below }
        visible: root.headingtext !== "" && !frame.filled
        text: root.hint
        size: Theme.Small
        color: Theme.muted
        start: true
        lines: 1
    }
    Flickable {
        anchors { fill: parent; topMargin: frame.above + Theme.Near; bottomMargin: frame.below + Theme.Near }
        interactive: area.lineCount > root.lines
        boundsBehavior: Flickable.StopAtBounds
        clip: true
        T.ScrollBar.vertical: Scrollbar {}

        T.TextArea.flickable: T.TextArea {
            id: area

            property string before
            property bool isCorrecting: false

            // Without an assignment to `text`, which would end its binding; and only what differs, or the
            // user's next undo would take all the text.
            function correct(allowed) {
                const cursor = cursorPosition + allowed.length - length
                const typed = text, common = Math.min(typed.length, allowed.length)
                let head = 0, tail = 0
                while (head < common && typed[head] === allowed[head]) ++head
                while (head + tail < common && typed[typed.length - 1 - tail] === allowed[allowed.length - 1 - tail]) ++tail
                isCorrecting = true
                remove(head, typed.length - tail)
                insert(head, allowed.slice(head, allowed.length - tail))
                cursorPosition = Math.max(0, cursor)
                isCorrecting = false
            }

            function enter(event) { event.accepted = !(event.modifiers & Qt.ShiftModifier) && FormAround.goOn(root, event) }

            focus: true
            implicitHeight: contentHeight
            leftPadding: Theme.Near
            rightPadding: Theme.Near
            textFormat: TextEdit.PlainText
            wrapMode: TextEdit.Wrap
            color: Theme.text
            selectionColor: Theme.accent
            selectedTextColor: Theme.textOn(selectionColor)
            selectByMouse: true
            font.family: "Manrope"
            font.pixelSize: Theme.Body
            Accessible.name: root.headingtext || root.hint

            // What is typed after Tab or Enter goes on from what is there.
            onActiveFocusChanged: {
                if (activeFocus && (focusReason === Qt.TabFocusReason || focusReason === Qt.BacktabFocusReason))
                    cursorPosition = length
            }
            onTextChanged: {
                if (isCorrecting) return
                const allowed = activeFocus ? InputRules.allowed(root.validator, text, before) : text
                const isEdited = activeFocus && allowed !== before
                if (allowed !== text) correct(allowed)
                before = allowed
                if (!isEdited) return
                root.validate()
                root.textEdited()
            }
            Keys.onReturnPressed: event => enter(event)
            Keys.onEnterPressed: event => enter(event)
            Keys.onTabPressed: nextItemInFocusChain().forceActiveFocus(Qt.TabFocusReason)
            Keys.onBacktabPressed: nextItemInFocusChain(false).forceActiveFocus(Qt.BacktabFocusReason)

            EditMenu {}
        }
    }
}
