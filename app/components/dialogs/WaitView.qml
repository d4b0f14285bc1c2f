import QtQuick
import QtQuick.Templates as T
import Quorvan.Components
import Quorvan.Dialogs
import Quorvan.Core

// One picture for all waits that run. Nothing else takes input until the last of them has ended.
T.Popup {
    id: root

    readonly property bool branded: Dialogs.waitingCaption !== ""

    z: Dialogs.waitingOrder
    width: branded ? parent.width : 70
    height: branded ? parent.height : 70
    anchors.centerIn: parent
    modal: true
    focus: true
    closePolicy: T.Popup.NoAutoClose
    visible: Dialogs.waiting

    onAboutToShow: if (branded) backdrop.take(backdrop.Window.window)

    T.Overlay.modal: Rectangle { color: root.branded ? "transparent" : "#8A000000" }

    contentItem: Item {
        Backdrop {
            id: backdrop
            anchors.fill: parent
            visible: root.branded
        }
        Loader {
            anchors.fill: parent
            active: root.branded
            sourceComponent: PelloraLoadingOverlay { text: Dialogs.waitingCaption }
        }
        Rectangle {
            anchors.fill: parent
            visible: !root.branded
            radius: 6
            color: Theme.darkMode ? "#000000" : "#FFFFFF"

            PelloraMark { anchors.centerIn: parent }
        }
    }
}
