import QtQuick
import Quorvan.Core
import Quorvan.Reports

// A figure on a filled tile.
MiniStatBox {
    readonly property bool isPlain: block.tone === Tone.Plain

    tint: isPlain ? Theme.accent : Tones.of(block.tone)
    color: isPlain ? Qt.alpha(Theme.muted, 0.08) : Qt.alpha(tint, 0.14)
    edge: "transparent"
}
