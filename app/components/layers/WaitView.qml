import QtQuick
import QtQuick.Templates as T
import Quorvan.Components
import Quorvan.Core
import Quorvan.Dialogs

// One picture for all waits that run. Nothing else takes input until the last of them has ended.
T.Popup {
    id: root

    required property Item window // fills the window

    parent: window
    z: Dialogs.waitingOrder
    width: window.width
    height: window.height
    modal: true
    focus: true
    closePolicy: T.Popup.NoAutoClose
    visible: Dialogs.waiting

    T.Overlay.modal: Rectangle { color: Dialogs.waitingCaption !== "" ? "transparent" : Qt.alpha(Theme.stage, 0.54) }

    contentItem: Loader {
        active: Dialogs.waiting
        sourceComponent: WaitPicture {}
        onLoaded: if (Dialogs.waitingCaption !== "") (item as WaitPicture).takeBackdrop(root.window.Window.window)
    }
}
