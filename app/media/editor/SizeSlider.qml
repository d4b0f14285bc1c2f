import QtQuick
import QtQuick.Templates as T
import Quorvan.Components
import Quorvan.Media

// The size of a label's letters, upright.
T.Slider {
    id: root

    implicitWidth: 40
    implicitHeight: 220
    orientation: Qt.Vertical
    from: 14
    to: 64
    stepSize: 1 // of the keys; a drag does not snap
    Accessible.name: qsTr("labelsize")
    background: Rectangle {
        x: (root.width - width) / 2
        width: 4
        radius: 2
        color: MediaLook.track

        Rectangle { anchors.bottom: parent.bottom; width: 4; height: root.position * parent.height; radius: 2; color: MediaLook.ink }
    }
    handle: Rectangle {
        x: (root.width - width) / 2
        y: root.visualPosition * (root.height - height)
        width: 20
        height: 20
        radius: 10
        color: MediaLook.ink

        FocusRing { shown: root.visualFocus; around: 10 }
    }
}
