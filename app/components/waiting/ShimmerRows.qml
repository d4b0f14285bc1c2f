pragma ComponentBehavior: Bound
import QtQuick
import Quorvan.Core

Item {
    id: root

    clip: true

    Column {
        width: parent.width

        Repeater {
            model: 10
            Item {
                width: root.width
                height: 73

                Rectangle { x: 14; y: 12; width: 48; height: 48; radius: 24; color: Theme.skeleton }
                Rectangle { x: 74; y: 17; width: Math.min(160, root.width - 88); height: 14; radius: 6; color: Theme.skeleton }
                Rectangle { x: 74; y: 39; width: Math.min(100, root.width - 88); height: 12; radius: 6; color: Theme.skeleton }
                Rectangle { y: 72; width: root.width; height: 1; color: Theme.skeleton; opacity: 0.5 }
            }
        }
    }
    ShimmerLight {}
}
