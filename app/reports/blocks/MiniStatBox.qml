import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core
import Quorvan.Reports

// An icon beside a label, a figure and a note, in a box.
SectionCard {
    id: root

    required property var block
    property color tint: Theme.accent

    padding: 10
    contentItem: RowLayout {
        spacing: Theme.Close

        IconTile { visible: root.width >= 150; size: 30; iconSize: 18; iconName: root.block.icon; tint: root.tint }
        ColumnLayout {
            spacing: 2

            Line { text: root.block.label; color: Theme.muted }
            Figure { Layout.preferredHeight: 20; text: root.block.value }
            Line { text: root.block.note; color: Tones.of(root.block.noteTone); size: 11 }
        }
    }

    component Line: Figure {
        Layout.preferredHeight: 17 // the same in every script, so that two boxes are equally high
        size: Theme.Small
        fontFamily: "Manrope"
        fontWeight: Font.Normal
    }
}
