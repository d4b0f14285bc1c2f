import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core

// One of a sheet's few choices. The chosen one has the keyboard first.
SettingsWidget {
    id: root

    required property bool isChosen

    Layout.fillWidth: true
    implicitHeight: Theme.FieldHeight
    color: "transparent"
    focus: isChosen
    Accessible.role: Accessible.RadioButton
    Accessible.checked: isChosen

    trailing: Icon {
        name: root.isChosen ? "radio_button_checked" : "radio_button_unchecked"
        color: root.isChosen ? Theme.accent : Theme.muted
    }
}
