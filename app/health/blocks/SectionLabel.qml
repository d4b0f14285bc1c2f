import QtQuick
import Quorvan.Core
import Quorvan.Health

HealthLabel {
    required property var block

    topPadding: Theme.Close
    text: block.label
    fontWeight: Font.Bold
    font.letterSpacing: Texts.currentLang === "en" ? 1.5 : 0 // it would tear Devanagari apart
    Accessible.role: Accessible.Heading
}
