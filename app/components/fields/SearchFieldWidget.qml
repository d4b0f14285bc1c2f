import QtQuick
import Quorvan.Components
import Quorvan.Core

// The rounded search bar. Escape empties it, and so does its cross.
HeadingTextFormField {
    id: root

    signal searched(string text) // after each change, also by the cross
    signal crossed // before that empties it

    showhinttext: false
    radius: height / 2
    fillColor: Theme.filled
    prefix: Icon { name: "search"; size: 22; color: root.activeFocus ? Theme.accent : Theme.muted }
    suffix: IconButton {
        visible: root.length > 0
        size: 32
        iconName: "close"
        iconSize: 18
        text: qsTr("clear")
        focusPolicy: Qt.NoFocus
        onClicked: { root.crossed(); root.clear() }
    }
    Keys.onEscapePressed: event => {
        event.accepted = length > 0
        if (!event.isAutoRepeat) clear() // it may still be held from closing a sheet
    }
    onTextChanged: searched(text)
}
