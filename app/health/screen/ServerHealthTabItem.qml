import QtQuick
import Quorvan.Components
import Quorvan.Health

// An icon above its label. The icon grows when its tab is chosen.
SimpleContainer {
    id: root

    required property string iconName
    required property bool isOn
    readonly property color ink: HealthLook.ink(isOn ? HealthTone.Blue : HealthTone.Secondary)

    height: 52
    color: "transparent"
    Accessible.role: Accessible.PageTab
    onIsOnChanged: if (isOn) grow.restart()

    Icon { id: symbol; x: (root.width - width) / 2; y: 6; name: root.iconName; size: 22; color: root.ink }
    Regular { y: 30; width: root.width; height: 18; text: root.text; size: 11; lines: 1; color: root.ink }
    NumberAnimation { id: grow; target: symbol; property: "scale"; from: 0.85; to: 1; duration: 300; easing.type: Easing.OutBack }
}
