import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core

// The bill that a credit note refers to, pressed to pick one.
SimpleContainer {
    id: root

    property string label // empty: none is picked

    text: label || qsTr("selectbillno")
    horizontalPadding: Theme.Near
    verticalPadding: Theme.Close
    radius: Theme.ButtonRadius
    bordercolor: activeFocus ? Theme.accent : Theme.line
    contentItem: RowLayout {
        ColumnLayout {
            spacing: 0

            Regular { text: qsTr("originalbillno"); size: Theme.Small; color: Theme.muted }
            Regular {
                Layout.fillWidth: true
                text: root.text
                size: 15
                fontWeight: 600
                color: root.label ? Theme.text : Theme.accent
                start: true
                lines: 1
            }
        }
        Icon { name: "expand_more"; size: 22; color: Theme.muted }
    }
}
