import QtQuick
import Quorvan.Catalogue
import Quorvan.Components
import Quorvan.Core

// A label over its copies, or over the reason why it is not printed.
Column {
    id: root

    required property LabelPreview preview
    required property var modelData
    required property real pixelsPerMm
    readonly property string obstacle: preview.whyNotPrinted(modelData, preview.roll)

    spacing: Theme.Tight

    Rectangle {
        anchors.horizontalCenter: parent.horizontalCenter
        width: root.preview.roll.width * root.pixelsPerMm
        height: root.preview.roll.height * root.pixelsPerMm
        radius: Theme.Close
        color: Theme.paper
        border.color: root.activeFocus ? Theme.accent : root.obstacle ? Theme.danger : Theme.line
        Accessible.role: Accessible.Graphic
        Accessible.name: root.modelData.name

        LabelPicture { anchors.fill: parent; opacity: root.obstacle ? 0.45 : 1; label: root.modelData; roll: root.preview.roll }
    }
    Regular {
        x: Theme.Close
        width: parent.width - 2 * x
        text: root.obstacle || Texts.fill(qsTr("labelcopies"), {count: root.modelData.copies}) + (root.modelData.hasManyPrices ? "\n" + qsTr("labelwithoutprice") : "")
        size: Theme.Small
        color: root.obstacle ? Theme.danger : Theme.muted
    }
}
