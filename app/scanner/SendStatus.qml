import QtQuick
import QtQuick.Layouts
import Quorvan.Core
import Quorvan.Components
import Quorvan.Scanner

// How the last code fared on its way to the device that waits for it.
Rectangle {
    id: root

    required property ScanSender sender
    readonly property color look: sender.sendState === ScanSender.Sending ? Theme.pending
                                : sender.sendState === ScanSender.Ok ? Theme.success : Theme.failure

    visible: sender.sendState !== ScanSender.Idle
    implicitWidth: row.implicitWidth + 2 * Theme.Near
    implicitHeight: 40
    radius: 12
    color: ScannerLook.panel
    border { width: 1.2; color: look }

    RowLayout {
        id: row
        anchors { fill: parent; leftMargin: Theme.Near; rightMargin: Theme.Near }
        spacing: Theme.Close

        Loading {
            visible: root.sender.sendState === ScanSender.Sending
            size: 18
            color: root.look
        }
        Icon {
            visible: root.sender.sendState !== ScanSender.Sending
            name: root.sender.sendState === ScanSender.Ok ? "check_circle" : "error"
            size: 20
            color: root.look
        }
        Regular {
            Layout.fillWidth: true
            text: root.sender.lastBarcode + "  •  " + root.sender.statusText
            size: 13
            color: Theme.stageText
            lines: 1
        }
    }
}
