pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core
import Quorvan.Reports

// One part of a report: its heading and its blocks, in a card or on the page itself.
SectionCard {
    id: root

    required property var part

    padding: part.isCard ? Theme.Near : 0
    spacing: part.isCard ? Theme.Near : Theme.Close
    color: part.isCard ? Theme.raised : "transparent"
    edge: part.isCard ? Tones.edge : "transparent"
    contentItem: Column {
        spacing: Theme.Near

        RowLayout {
            width: root.availableWidth
            visible: root.part.title !== ""

            Semibold { Layout.fillWidth: true; text: root.part.title; start: true; Accessible.role: Accessible.Heading }
            Tag { text: root.part.pill; color: Tones.of(Tone.Earned) }
            Regular { visible: text !== ""; text: root.part.caption; size: Theme.Small; color: root.part.isCard ? Theme.muted : Theme.accent }
        }
        Flow {
            width: root.availableWidth
            spacing: root.spacing

            Repeater {
                model: root.part.blocks

                Loader {
                    required property var modelData

                    width: modelData.isHalf ? Math.floor((root.availableWidth - root.spacing) / 2) : root.availableWidth
                    Component.onCompleted: setSource(modelData.file, {block: modelData})
                }
            }
        }
    }
}
