pragma ComponentBehavior: Bound
import QtQuick
import Quorvan.Core

Item {
    id: root

    readonly property color bone: Theme.darkMode ? "#34414A" : "#E0E0E0"

    clip: true

    Column {
        width: parent.width

        Repeater {
            model: 10
            Item {
                width: root.width
                height: 73

                Rectangle { x: 14; y: 12; width: 48; height: 48; radius: 24; color: root.bone }
                Rectangle { x: 74; y: 17; width: Math.min(160, root.width - 88); height: 14; radius: 6; color: root.bone }
                Rectangle { x: 74; y: 39; width: Math.min(100, root.width - 88); height: 12; radius: 6; color: root.bone }
                Rectangle { y: 72; width: root.width; height: 1; color: root.bone; opacity: 0.5 }
            }
        }
    }
    ShimmerLight {}
}
