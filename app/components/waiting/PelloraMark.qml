import QtQuick
import Quorvan.Components

// The brand mark, drawing itself over and over while it is seen.
Item {
    id: root

    property int size: 30

    implicitWidth: size
    implicitHeight: size

    LogoPainter {
        anchors.fill: parent
        anchors.margins: -root.width * margin
        deepBlue: BrandLook.mark

        NumberAnimation on t {
            running: root.visible && root.Window.visibility !== Window.Hidden && root.Window.visibility !== Window.Minimized
            from: 0
            to: 1
            duration: 2600
            loops: Animation.Infinite
        }
    }
}
