import Quorvan.Components
import Quorvan.Core
import Quorvan.Printing

// A PrinterLine to press.
SimpleContainer {
    id: root

    property alias iconName: line.iconName
    property alias iconColor: line.iconColor
    property alias subtitle: line.subtitle
    property alias wraps: line.wraps
    property bool marked: false
    default property alias trailing: line.data

    implicitHeight: Math.max(56, line.implicitHeight + 2 * Theme.Close)
    radius: Theme.ButtonRadius
    color: "transparent"
    bordercolor: marked ? Theme.accent : Theme.edge
    borderWidth: marked ? 2 : 1

    PrinterLine {
        id: line
        anchors { fill: parent; leftMargin: Theme.Near; rightMargin: Theme.Near }
        title: root.text
    }
}
