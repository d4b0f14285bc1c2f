import QtQuick

// For a sheet that comes by itself, perhaps while somebody types without looking: that is not to press its button, which
// has the keyboard only once no key has come for a second.
//
//     Keys.onPressed: typing.begin()
//     TypingPause { id: typing; button: done }
Item {
    id: root

    required property Item button

    function begin() {
        focus = true
        pause.restart()
    }

    Timer {
        id: pause
        interval: 1100 // typing is dropped for a second
        onTriggered: if (root.focus) root.button.focus = true
    }
}
