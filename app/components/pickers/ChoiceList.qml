pragma ComponentBehavior: Bound
import QtQuick
import Quorvan.Components

// The rows of a picker. One choice ends it, several are ticked. Without a search field it has the keyboard itself, and
// hears letters.
KeyedList {
    id: root
    objectName: "choices"

    required property Choices choices
    property bool multiple: false
    property bool checkboxes: false
    property bool isMarked: false // keys have led to a row since the last letter that was searched for
    property bool isTicked: false // so has Space: Enter is then the end, and takes no tick away
    signal taken(var item)
    signal toggled
    signal finished

    model: choices
    delegate: DropdownTile {
        required property int index
        required text
        required subtitle
        required chosen

        width: ListView.view.width
        query: root.choices.query
        current: ListView.isCurrentItem
        checkbox: root.checkboxes
        last: index === root.count - 1
        onClicked: root.choose(index)
        Keys.onSpacePressed: event => event.accepted = root.takeLetter(" ") // within a name; else it is pressed
    }

    function choose(row) {
        if (!multiple) return taken(choices.item(row))
        choices.toggle(row)
        toggled()
    }

    // What was searched for is at hand; otherwise the keyboard starts from what is chosen.
    function begin() {
        isMarked = false
        isTicked = false
        letters.beginAfresh()
        currentIndex = choices.query ? 0 : choices.firstChosen()
        positionViewAtIndex(Math.max(0, currentIndex), ListView.Contain)
    }

    // From the search field, where Space is typed until a row is marked.
    function takeFromSearch(event) {
        const presses = isMarked && event.key === Qt.Key_Space
        if (presses && event.isAutoRepeat) return true
        if (isTicked && (event.key === Qt.Key_Return || event.key === Qt.Key_Enter)) {
            finished()
            return true
        }
        isTicked = isTicked || (presses && multiple)
        const isTaken = take(presses ? Qt.Key_Return : event.key)
        if (isTaken) isMarked = true
        return isTaken
    }

    function takeLetter(letter) {
        const row = letters.rowFor(letter, currentIndex)
        if (row >= 0) currentIndex = row
        return row >= 0
    }

    Keys.onPressed: event => {
        const isHeld = event.isAutoRepeat && event.text !== "" // it may still be the key that has opened the list
        event.accepted = isHeld || takeLetter(event.text) || take(event.key === Qt.Key_Space ? Qt.Key_Return : event.key)
    }

    LetterSearch { id: letters; choices: root.choices }
    Connections {
        target: root.choices
        function onQueryChanged() { root.begin() }
    }
}
