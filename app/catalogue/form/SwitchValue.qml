import QtQuick
import QtQuick.Layouts
import Quorvan.Catalogue
import Quorvan.Components

// Switches one of the typed values between "1" and `off`.
RowLayout {
    id: root

    required property TypedValues typed
    required property string key
    property string off: "0"
    property string label

    Regular { Layout.fillWidth: true; text: root.label; start: true }
    CustomToggleSwitch {
        text: root.label
        value: root.typed.values[root.key] === "1"
        onChanged: on => root.typed.set(root.key, on ? "1" : root.off)
    }
}
