import QtQuick

// Lies over what has just moved, and takes the presses there: nobody has aimed at what he would hit.
MouseArea {
    id: root

    property int time: 700 // ms

    function begin() { look.restart() }

    visible: look.running // else each press would be offered to it first, and belong to its page
    acceptedButtons: Qt.AllButtons

    Timer { id: look; interval: root.time }
}
