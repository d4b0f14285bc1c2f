import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core
import Quorvan.Reports

// A large figure under its label.
ColumnLayout {
    id: root

    required property var block

    spacing: 2

    Regular {
        Layout.fillWidth: true
        visible: text !== ""
        text: root.block.label
        color: Tones.of(root.block.tone === Tone.Owed ? Tone.Pending : Tone.Muted)
        size: Theme.Small
        start: true
    }
    Figure { text: root.block.value; color: Tones.of(root.block.tone); size: root.block.isHalf ? Theme.Heading : 28 }
}
