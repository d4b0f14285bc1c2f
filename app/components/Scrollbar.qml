import QtQuick
import QtQuick.Templates as T
import Quorvan.Core

// Shows where a list stands, and can be dragged: `ScrollBar.vertical: Scrollbar {}`.
T.ScrollBar {
    id: root

    implicitWidth: 10
    implicitHeight: 10
    padding: 2
    minimumSize: 0.08
    visible: size < 1

    contentItem: Rectangle {
        implicitWidth: 6
        implicitHeight: 6
        radius: 3
        color: Theme.muted
        opacity: root.pressed ? 0.9 : root.hovered ? 0.7 : 0.35
    }
}
