import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core

// Shows a choice in little room, and is pressed to change it.
SimpleContainer {
    id: root

    property bool hasChoices: true
    property int textsize: Theme.Small

    implicitHeight: 34
    leftPadding: 10
    rightPadding: hasChoices ? Theme.Tight : 10
    radius: Theme.FieldRadius
    color: "transparent"
    bordercolor: hasChoices ? Theme.line : color
    enabled: hasChoices
    opacity: 1
    contentItem: RowLayout {
        spacing: 2

        Semibold { Layout.fillWidth: true; text: root.text; size: root.textsize; lines: 1; leastSize: 9 }
        Icon { visible: root.hasChoices; name: "expand_more"; size: 18; color: Theme.muted }
    }
}
