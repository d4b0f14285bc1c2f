import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core
import Quorvan.Printing

// One of the ways to print, to show its section of the settings.
PrinterRow {
    id: root

    required property PrinterSettings settings
    required property string type

    Layout.fillWidth: true
    wraps: true
    marked: settings.printerType === type
    Accessible.role: Accessible.RadioButton
    Accessible.checked: marked
    onClicked: settings.printerType = type

    Icon { name: root.marked ? "radio_button_checked" : "radio_button_unchecked"; color: root.marked ? Theme.accent : Theme.muted }
}
