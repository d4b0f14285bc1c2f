import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core
import Quorvan.Reports

// A figure, and below it its share as a bar.
ColumnLayout {
    id: root

    required property var block

    spacing: 6

    RowLayout {
        spacing: Theme.Close

        Regular { Layout.fillWidth: true; text: root.block.label; start: true; lines: 1 }
        Semibold { text: root.block.value; size: Theme.Small }
        Regular { visible: text !== ""; text: root.block.note; size: Theme.Small; color: Theme.muted }
    }
    Rectangle {
        Layout.fillWidth: true
        implicitHeight: 6
        radius: 3
        color: Qt.alpha(Theme.muted, 0.15)

        Rectangle { width: parent.width * root.block.fraction; height: 6; radius: 3; color: Tones.of(root.block.tone) }
    }
}
