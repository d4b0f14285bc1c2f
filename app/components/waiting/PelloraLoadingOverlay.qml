pragma ComponentBehavior: Bound
import QtQuick
import Quorvan.Components
import Quorvan.Core

// Covers its place while a long operation runs, and says which.
Rectangle {
    id: root

    property string text

    color: Qt.alpha(Theme.page, 0.92)

    Column {
        anchors.centerIn: parent
        width: parent.width - 48

        PelloraMark {
            anchors.horizontalCenter: parent.horizontalCenter
            size: 120
        }
        Item { width: 1; height: 20 }
        Row {
            anchors.horizontalCenter: parent.horizontalCenter

            Regular { text: "Quorvan"; size: 24; fontWeight: Font.ExtraBold; color: BrandLook.mark; font.letterSpacing: -0.2 }
            Regular {
                id: dot
                text: "."
                size: 24
                fontWeight: Font.ExtraBold
                color: BrandLook.pulse
                scale: 1 - 0.3 * beat
                opacity: 1 - 0.65 * beat

                readonly property real beat: 1 - Math.abs(1 - 2 * turn)
                property real turn
                Endless on turn { item: dot; duration: 2200 }
            }
        }
        Item { width: 1; height: 10 }
        Row {
            anchors.horizontalCenter: parent.horizontalCenter

            Regular { id: caption; text: root.text; size: 14; fontWeight: Font.Medium; color: Theme.muted }
            Repeater {
                id: dots
                model: 3

                // Each lights up 200 ms after the one before.
                Regular {
                    required property int index
                    readonly property real phase: (dots.t - index * 0.2 / 1.4 + 1) % 1

                    text: "."
                    size: caption.size
                    fontWeight: caption.fontWeight
                    color: caption.color
                    opacity: phase < 0.2 ? 0 : phase < 0.5 ? (phase - 0.2) / 0.3 : phase < 0.7 ? 1 : 1 - (phase - 0.7) / 0.3
                }

                property real t
                Endless on t { item: caption; duration: 1400 }
            }
        }
    }
}
