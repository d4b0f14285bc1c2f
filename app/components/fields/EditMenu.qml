import QtQuick

// Gives the text it lies in a menu on the right mouse button. The menu is made when it is first asked for.
MouseArea {
    anchors.fill: parent
    acceptedButtons: Qt.RightButton
    cursorShape: Qt.IBeamCursor
    onPressed: mouse => {
        parent.forceActiveFocus(Qt.MouseFocusReason)
        if (!menu.item) menu.setSource("EditMenuList.qml", {text: parent})
        menu.item.x = mouse.x
        menu.item.y = mouse.y
        menu.item.open()
    }

    Loader { id: menu }
}
