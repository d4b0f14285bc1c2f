import QtQuick
import Quorvan.Components

// A row of settings with a switch at its end. A click anywhere in it asks for the other value.
SettingsWidget {
    id: root

    property bool value
    signal changed(bool value)

    color: "transparent"
    Accessible.role: Accessible.CheckBox
    Accessible.checked: value
    onClicked: changed(!value)

    trailing: CustomToggleSwitch {
        value: root.value
        focusPolicy: Qt.NoFocus
        Accessible.ignored: true
        onChanged: on => root.changed(on)
    }
}
