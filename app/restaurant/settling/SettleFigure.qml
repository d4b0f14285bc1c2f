import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core

// An amount, and at the left what it is.
RowLayout {
    id: root

    required property string label
    required property string amount // empty: not known
    property color color: Theme.text
    property int size: Theme.Body

    Regular { Layout.fillWidth: true; text: root.label; color: Theme.muted; start: true; lines: 1 }
    Semibold { text: root.amount ? "₹" + root.amount : "—"; color: root.color; size: root.size }
}
