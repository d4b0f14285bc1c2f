pragma Singleton
import QtQuick
import Quorvan.Core
import Quorvan.Reports

// The colours that carry a meaning in a report.
QtObject {
    readonly property color edge: Qt.alpha(Theme.divider, 0.55)

    function of(tone: int): color {
        switch (tone) {
        case Tone.Muted: return Theme.muted
        case Tone.Accent: return Theme.accent
        case Tone.Earned: return Theme.darkMode ? "#4ADE80" : "#16A34A"
        case Tone.Pending: return "#FF8D28"
        case Tone.Owed: return Theme.darkMode ? "#F0A878" : "#B4531D"
        case Tone.Lost: return Theme.darkMode ? "#FF8A80" : "#EC3B10"
        default: return Theme.text
        }
    }
}
