import Quorvan.Components

// A button that is a field, such as a checkbox: in a form, Enter goes on to the next one.
PlainButton {
    id: root

    function press(event) { if (!FormAround.goOn(root, event) && !event.isAutoRepeat) clicked() }
}
