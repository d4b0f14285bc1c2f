import QtQuick
import QtQuick.Templates as T
import Quorvan.Components
import Quorvan.Core

// One row of a list that can be chosen from.
T.AbstractButton {
    id: root

    property bool current: false
    property bool avatar: false
    property string name
    property int userId: 0
    property string note // at the end

    implicitWidth: label.x + label.implicitWidth + Theme.Apart
    implicitHeight: avatar ? 60 : 44
    opacity: enabled ? 1 : 0.5
    focusPolicy: Qt.NoFocus // the keyboard stays in the field

    background: Rectangle {
        color: Theme.touched("transparent", root.hovered || root.current, root.down)
    }
    Avatar {
        visible: root.avatar
        x: Theme.Apart
        anchors.verticalCenter: parent.verticalCenter
        size: 36
        name: root.name || "?"
        color: Theme.userColor(root.userId)
    }
    Regular {
        id: label
        x: root.avatar ? 64 : Theme.Apart
        width: (about.visible ? about.x : root.width) - x - Theme.Apart
        anchors.verticalCenter: parent.verticalCenter
        text: root.text
        size: Theme.Small
        fontWeight: Font.Medium
        start: true
        lines: 1
    }
    Regular {
        id: about
        visible: text !== ""
        x: root.width - width - Theme.Apart
        anchors.verticalCenter: parent.verticalCenter
        text: root.note
        size: Theme.Tiny
        color: Theme.muted
        lines: 1
    }
}
