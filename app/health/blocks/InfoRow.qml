import QtQuick
import Quorvan.Core
import Quorvan.Health

// A label at the left, its value at the right.
Item {
    id: root

    required property var modelData

    height: 30

    HealthLabel { id: label; height: root.height; text: root.modelData.label }
    HealthValue {
        anchors { fill: parent; leftMargin: label.width + Theme.Close }
        horizontalAlignment: Text.AlignRight
        text: root.modelData.value
        tone: root.modelData.tone
    }
}
