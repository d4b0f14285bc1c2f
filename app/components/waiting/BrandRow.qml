pragma ComponentBehavior: Bound
import QtQuick
import Quorvan.Components

// The product's name, letter by letter, with its glowing full stop.
Row {
    id: root

    property color color: BrandLook.name
    property int size: 24

    Repeater {
        model: ["Q", "U", "O", "R", "V", "A", "N"]

        Regular {
            required property string modelData
            text: modelData
            size: root.size
            fontWeight: Font.ExtraBold
            color: root.color
        }
    }
    Regular {
        id: stop
        text: "."
        size: root.size
        fontWeight: Font.ExtraBold
        color: BrandLook.stop

        Repeater {
            id: glow
            model: Math.round(root.size / 6)

            Rectangle {
                required property int index
                width: root.size / 3 + index / (glow.count - 1) * root.size / 2
                height: width
                radius: width / 2
                x: stop.width / 2 - radius
                y: stop.baselineOffset - root.size / 8 - radius
                color: Qt.alpha(BrandLook.stop, 0.24 / glow.count)
            }
        }
    }
}
