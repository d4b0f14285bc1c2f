import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core

// A text with a pencil, pressed to change what it says.
SimpleContainer {
    id: root

    property int textsize: Theme.Body
    property string label // before the text, less loud
    property color textColor: Theme.text

    implicitHeight: 30
    leftPadding: Theme.Tight
    rightPadding: Theme.Tight
    radius: Theme.FieldRadius
    color: "transparent"
    Layout.fillWidth: true
    Layout.maximumWidth: Math.ceil(implicitWidth)
    Layout.leftMargin: -leftPadding
    contentItem: RowLayout {
        spacing: Theme.Tight

        Regular { visible: text !== ""; text: root.label; size: root.textsize; color: Theme.muted; lines: 1 }
        Regular { Layout.fillWidth: true; text: root.text; size: root.textsize; fontWeight: 600; color: root.textColor; start: true; lines: 1 }
        Icon { name: "edit"; size: 14; color: Theme.muted }
    }
}
