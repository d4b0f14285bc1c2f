pragma Singleton
import QtQuick
import Quorvan.Core
import Quorvan.Health

// The colours of the dashboard.
QtObject {
    readonly property color cardColor: Theme.darkMode ? "#1A1D27" : "#F8FAFC"
    readonly property color surfaceColor: Theme.darkMode ? "#0F1117" : "#F1F5F9"
    readonly property color tabBarColor: Theme.darkMode ? "#0F1117" : "#F8FAFC"
    readonly property color textPrimary: Theme.darkMode ? "#D1D5DB" : "#111827"
    readonly property color textSecondary: Theme.darkMode ? Theme.muted : "#6B7280"
    readonly property color dividerColor: Theme.darkMode ? "#2A2D3A" : "#E5E7EB"

    function of(tone: int): color {
        switch (tone) {
        case HealthTone.Secondary: return textSecondary
        case HealthTone.Green: return "#4ADE80"
        case HealthTone.Blue: return "#60A5FA"
        case HealthTone.Purple: return "#A78BFA"
        case HealthTone.Orange: return "#FB923C"
        case HealthTone.Red: return "#F87171"
        case HealthTone.Yellow: return "#FBBF24"
        default: return textPrimary
        }
    }

    // For text: the status colours are too pale to be read on white.
    function ink(tone: int): color {
        const isGrey = tone === HealthTone.Primary || tone === HealthTone.Secondary
        return Theme.darkMode || isGrey ? of(tone) : Qt.darker(of(tone), 1.4)
    }
}
