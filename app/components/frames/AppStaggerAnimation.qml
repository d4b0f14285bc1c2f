import QtQuick

// Lets its content rise and fade in, once. `position` counts the entries of a page: each waits for the one before.
Item {
    id: root

    property int position: 0
    default property alias content: content.data

    implicitWidth: content.childrenRect.width
    implicitHeight: content.childrenRect.height

    Item {
        id: content
        width: parent.width
        height: parent.height
        opacity: 0

        SequentialAnimation {
            running: true
            PauseAnimation { duration: root.position * 120 }
            ParallelAnimation {
                YAnimator { target: content; from: 25; to: 0; duration: 400; easing.type: Easing.OutCubic }
                OpacityAnimator { target: content; from: 0; to: 1; duration: 400 }
            }
        }
    }
}
