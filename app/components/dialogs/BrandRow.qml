pragma ComponentBehavior: Bound
import QtQuick
import Quorvan.Components

// The product's name, letter by letter, with its glowing full stop.
Row {
    id: root

    property color color: "#336FBF"

    Repeater {
        model: ["Q", "U", "O", "R", "V", "A", "N"]

        Regular {
            required property string modelData
            required property int index
            text: modelData
            size: 24
            fontWeight: Font.ExtraBold
            color: root.color
            rightPadding: index === 1 ? 6 : 0
        }
    }
    Regular {
        id: stop
        text: "."
        size: 24
        fontWeight: Font.ExtraBold
        color: "#FF6B35"

        Repeater {
            model: 4

            Rectangle {
                required property int index
                width: 8 + 4 * index
                height: width
                radius: width / 2
                x: stop.width / 2 - radius
                y: stop.baselineOffset - 3 - radius
                color: "#0FFF6B35"
            }
        }
    }
}
