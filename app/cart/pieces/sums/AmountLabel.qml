import QtQuick
import Quorvan.Components

// What an amount is. A click on it leads to its field, and what is typed then is no count of the goods.
Regular {
    id: root

    required property Item field

    start: true

    TapHandler { onTapped: root.field.forceActiveFocus(Qt.TabFocusReason) }
}
