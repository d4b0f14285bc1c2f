import QtQuick
import Quorvan.Components
import Quorvan.Core
import Quorvan.Dialogs

// The small loader, or the branded overlay when a wait has a caption.
Item {
    id: root

    readonly property bool branded: Dialogs.waitingCaption !== ""

    function takeBackdrop(window) {
        backdrop.take(window)
    }

    Backdrop {
        id: backdrop
        anchors.fill: parent
        visible: root.branded
    }
    PelloraLoadingOverlay {
        anchors.fill: parent
        visible: root.branded
        text: Dialogs.waitingCaption
    }
    Rectangle {
        anchors.centerIn: parent
        width: 70
        height: 70
        visible: !root.branded
        radius: 6
        color: Theme.raised

        PelloraMark { anchors.centerIn: parent }
    }
}
