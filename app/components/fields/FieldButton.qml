import Quorvan.Components

// A button that is a field, such as a checkbox: in a form, Enter goes on to the next one. A held one doesn't: it may
// just have chosen from the field's list.
PlainButton {
    id: root

    function press(event) { if (!event.isAutoRepeat && !FormAround.goOn(root, event)) clicked() }
}
