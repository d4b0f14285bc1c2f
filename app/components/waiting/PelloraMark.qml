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

        Endless on t { item: root; duration: 2600 }
    }
}
