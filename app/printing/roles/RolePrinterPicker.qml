pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core
import Quorvan.Printing

// Asks which of the printers is to have a role; its answer is that printer's id, or "connect" for another one.
SheetFrame {
    id: root

    required property string label
    required property var printers
    property string markedId
    property string onceId // of a printer that would not keep the role
    property bool connectsAnother
    readonly property var another: ({id: "connect", name: qsTr("connectanotherprinter"), subtitle: "", icon: "add"})

    title: Texts.fill(qsTr("selectroleprinter"), {role: label})
    titleColor: Theme.accent
    message: qsTr("alwaysthisprinter")
    messageColor: Theme.muted

    PrinterList {
        id: list
        Layout.fillWidth: true
        Layout.leftMargin: -Theme.Tight // it has margins of its own
        Layout.rightMargin: -Theme.Tight
        Layout.preferredHeight: Math.min(64 * count, 0.9 * root.Window.height - 150)
        focus: !root.isInTheWay // else a key that is meant for that work would choose
        model: root.connectsAnother ? root.printers.concat(root.another) : root.printers
        currentIndex: Math.max(0, root.printers.findIndex(printer => printer.id === root.markedId))
        delegate: PrinterRow {
            id: row

            required property var modelData

            width: list.rowWidth
            text: modelData.name
            subtitle: modelData.id === root.onceId ? qsTr("onlythispaper") : modelData.subtitle
            iconName: modelData.icon
            marked: modelData.id === root.markedId
            onClicked: ThisPage.close(modelData.id)

            Icon { name: row.marked ? "check_circle" : "chevron_right"; color: row.marked ? Theme.accent : Theme.muted }
        }
    }
}
