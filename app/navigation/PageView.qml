import QtQuick
import Quorvan.Navigation

// The live screen of an open page. It is made once, and stays as it is while it is hidden.
FocusScope {
    id: root

    required property PanelPage page

    Keys.onPressed: event => event.accepted = page.typeAtRest(event.text, event.modifiers)

    Connections {
        target: root.page
        function onKeyboardLeft() { if (!root.activeFocus) root.forceActiveFocus() }
    }
    ScreenLoader { anchors.fill: parent; page: root.page }
}
