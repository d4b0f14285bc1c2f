import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core

// One sale in OriginalBillPickerSheet.
SimpleContainer {
    id: root

    required property string label
    required property string invoiceId
    required property string customer
    required property string amount
    property bool current: false

    text: label
    implicitHeight: 58
    horizontalPadding: Theme.Near
    radius: Theme.FieldRadius
    color: current ? Qt.alpha(Theme.accent, 0.08) : "transparent"
    bordercolor: current ? Theme.accent : "transparent"
    focusPolicy: Qt.NoFocus // the keyboard stays in the search field
    contentItem: RowLayout {
        ColumnLayout {
            spacing: 0

            Semibold { Layout.fillWidth: true; text: root.label; start: true; lines: 1 }
            Regular {
                Layout.fillWidth: true
                visible: text !== ""
                text: root.invoiceId + (root.invoiceId && root.customer ? " · " : "") + root.customer
                size: Theme.Small
                color: Theme.muted
                start: true
                lines: 1
            }
        }
        Semibold { text: "₹" + root.amount; size: 15 }
    }

    Rectangle { anchors.bottom: parent.bottom; visible: !root.current; width: parent.width; height: 1; color: Theme.divider }
}
