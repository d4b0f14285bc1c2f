pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Templates as T
import Quorvan.Components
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
    onAboutToShow: if (Dialogs.waitingCaption !== "") (contentItem as WaitPicture).takeBackdrop(window.Window.window)

    T.Overlay.modal: Rectangle { color: Dialogs.waitingCaption !== "" ? "transparent" : "#8A000000" }

    contentItem: WaitPicture {}
}
