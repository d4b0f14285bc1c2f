import QtQuick
import Quorvan.Core
import Quorvan.Health

HealthLabel {
    required property var block

    topPadding: Theme.Close
    text: block.label
    fontWeight: Font.Bold
    font.letterSpacing: Texts.currentLang === "hi" ? 0 : 1.5 // it would tear Devanagari apart
    Accessible.role: Accessible.Heading
}
