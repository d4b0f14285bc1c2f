pragma Singleton
import QtQuick
import Quorvan.Core
import Quorvan.Reports

// The colours that carry a meaning in a report.
QtObject {
    readonly property color edge: Theme.edge

    function of(tone: int): color {
        switch (tone) {
        case Tone.Muted: return Theme.muted
        case Tone.Accent: return Theme.accent
        case Tone.Earned: return Theme.textIn(Theme.good, Theme.raised)
        case Tone.Pending:
        case Tone.Owed: return Theme.textIn(Theme.pending, Theme.raised)
        case Tone.Lost: return Theme.textIn(Theme.alert, Theme.raised)
        default: return Theme.text
        }
    }
}
