pragma ComponentBehavior: Bound
import QtQuick
import Quorvan.Core

// Three dots that swell one after the other.
Row {
    id: root

    property color color: Theme.accent
    property real dotSize: 10
    property int duration: 1200

    spacing: 8
    leftPadding: 4
    rightPadding: 4

    Repeater {
        model: 3
        Rectangle {
            id: dot
            required property int index

            width: root.dotSize
            height: width
            radius: width / 2
            color: root.color
            scale: 0.4

            SequentialAnimation {
                running: true
                PauseAnimation { duration: dot.index * root.duration / 5 }
                SequentialAnimation {
                    loops: Animation.Infinite
                    ScaleAnimator { target: dot; from: 0.4; to: 1; duration: root.duration / 2 }
                    ScaleAnimator { target: dot; from: 1; to: 0.4; duration: root.duration / 2 }
                }
            }
        }
    }
}
