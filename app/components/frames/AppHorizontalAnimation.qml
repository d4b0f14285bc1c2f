import QtQuick

// Lets its content slide in from the right, once. `position` counts the entries of a page: each waits for the one before.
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
            PauseAnimation { duration: root.position * 150 }
            ParallelAnimation {
                XAnimator { target: content; from: 120; to: 0; duration: 900; easing.type: Easing.OutBack }
                ScaleAnimator { target: content; from: 0.7; to: 1; duration: 900; easing.type: Easing.OutElastic }
                OpacityAnimator { target: content; from: 0; to: 1; duration: 450 }
            }
        }
    }
}
