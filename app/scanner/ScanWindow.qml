pragma ComponentBehavior: Bound
import QtQuick
import Quorvan.Components
import Quorvan.Core
import Quorvan.Scanner

// The clear window in a dark veil, in which a code is held.
Item {
    id: root

    property size aim // of the window
    readonly property real veil: Math.max(width, height)

    clip: true

    Rectangle {
        anchors.centerIn: parent
        width: opening.width + 2 * root.veil
        height: opening.height + 2 * root.veil
        radius: 16 + root.veil
        color: "transparent"
        border { width: root.veil; color: ScannerLook.veil }
    }
    Item {
        id: opening
        anchors.centerIn: parent
        width: Math.min(root.aim.width, root.width - 2 * Theme.Apart)
        height: root.aim.height

        Repeater {
            model: 4

            // One corner of the window's frame.
            Item {
                required property int index

                x: index % 2 ? opening.width - width : 0
                y: index > 1 ? opening.height - height : 0
                width: 28
                height: 28
                clip: true

                Rectangle {
                    x: -parent.x
                    y: -parent.y
                    width: opening.width
                    height: opening.height
                    radius: 16
                    color: "transparent"
                    border { width: 4; color: Theme.stageText }
                }
            }
        }
        Rectangle {
            width: parent.width
            height: 3
            gradient: Gradient {
                orientation: Gradient.Horizontal
                GradientStop { position: 0; color: "transparent" }
                GradientStop { position: 0.5; color: ScannerLook.beam }
                GradientStop { position: 1; color: "transparent" }
            }
            y: (1 - Math.abs(1 - 2 * turn)) * (opening.height - 4)

            property real turn
            Endless on turn { item: root; duration: 4000 }
        }
    }
}
