import QtQuick
import Quorvan.Core
import Quorvan.Components

// The spinner.
SpinnerArc {
    id: root

    property int size: 60

    implicitWidth: size
    implicitHeight: size
    color: Theme.accent

    NumberAnimation on turn {
        running: root.visible // or it would keep the window drawing
        from: 0
        to: 1
        duration: 1000
        loops: Animation.Infinite
    }
}
