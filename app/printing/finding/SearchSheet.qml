pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core
import Quorvan.Printing

// What the sheets that look for printers have in common. It searches when it opens; what a sheet adds stands
// below the list.
SheetFrame {
    id: root

    readonly property alias search: search
    property alias type: search.type
    property bool busy: search.searching
    property string status // above the list
    property alias refreshText: refreshButton.text
    property string busyText
    property string emptyIcon: "print_disabled"
    property string emptyText
    property string emptyHint
    property string connectedId
    property bool offersConnect: false // a row says "Connect"; else it has an arrow
    property string rowSubtitle // in place of the address
    property int listHeight: 264
    property alias listFocus: list.focus
    property alias listVisible: list.visible
    signal chosen(var printer)
    signal searched

    function refresh() { search.start() }

    messageColor: Theme.muted
    Component.onCompleted: refresh()

    PrinterSearch { id: search; onFinished: root.searched() }

    RowLayout {
        Regular { Layout.fillWidth: true; text: root.status; fontWeight: Font.Medium; start: true }
        RefreshButton {
            id: refreshButton
            iconColor: root.busy ? "transparent" : Theme.text
            onClicked: if (!root.busy) root.refresh()

            Loading { anchors.centerIn: parent; size: 20; visible: root.busy }
        }
    }
    // Of one height whatever it holds, so that nothing moves under the mouse while printers answer.
    Item {
        Layout.fillWidth: true
        Layout.preferredHeight: Math.max(136, Math.min(root.listHeight, 0.9 * root.Window.height - 300))

        PrinterList {
            id: list
            anchors { fill: parent; margins: -Theme.Tight }
            focus: true
            model: search.found
            delegate: FoundPrinterRow {
                required property var printer

                width: list.rowWidth
                text: printer.name
                subtitle: root.rowSubtitle || printer.subtitle + (printer.type === "wifi" ? ":9100" : "")
                iconName: printer.icon
                isConnected: printer.id === root.connectedId
                offersConnect: root.offersConnect
                onClicked: root.chosen(printer)
            }
        }
        ColumnLayout {
            anchors.centerIn: parent
            width: parent.width
            visible: list.count === 0 || !list.visible
            spacing: Theme.Close

            Loading { Layout.alignment: Qt.AlignHCenter; visible: root.busy; size: 32 }
            Icon { Layout.alignment: Qt.AlignHCenter; visible: !root.busy; name: root.emptyIcon; size: 40; color: Theme.muted }
            Regular { Layout.fillWidth: true; text: root.busy ? root.busyText : root.emptyText }
            Regular { Layout.fillWidth: true; visible: !root.busy && text !== ""; text: root.emptyHint; size: Theme.Small; color: Theme.muted }
        }
    }
}
