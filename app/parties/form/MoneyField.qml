import QtQuick
import Quorvan.Components
import Quorvan.Core

// Rupees.
HeadingTextFormField {
    inputMethodHints: Qt.ImhFormattedNumbersOnly
    validator: DecimalInputFormatter {}
    prefix: Regular { text: "₹"; color: Theme.muted }
}
