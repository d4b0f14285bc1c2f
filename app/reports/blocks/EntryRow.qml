pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core
import Quorvan.Reports

// A category, product, vendor or bill in one of the report's lists.
SectionCard {
    id: root

    required property var block

    contentItem: ColumnLayout {
        spacing: Theme.Close

        RowLayout {
            spacing: Theme.Near

            IconTile {
                visible: iconName !== "" || root.block.rank > 0
                radius: size / 2
                iconName: root.block.icon

                Semibold { anchors.centerIn: parent; text: root.block.rank || ""; color: Theme.accent }
            }
            InitialTile { visible: root.block.icon === "" && root.block.rank === 0; name: root.block.label.trim() || "?" }
            ColumnLayout {
                spacing: Theme.Tight

                RowLayout {
                    spacing: Theme.Tight

                    Semibold { Layout.fillWidth: true; Layout.maximumWidth: Math.ceil(implicitWidth); text: root.block.label; start: true; lines: 1 }
                    Small { visible: root.block.aside !== ""; text: "• " + root.block.aside }
                    Item { Layout.fillWidth: true }
                    Semibold { text: root.block.value; color: Tones.of(root.block.tone) }
                }
                RowLayout {
                    visible: root.block.detail !== "" || root.block.note !== "" || root.block.pills.length > 0
                    spacing: Theme.Tight

                    Small { Layout.fillWidth: true; text: root.block.detail; lines: 1 }
                    Small { visible: text !== ""; text: root.block.note; color: Tones.of(root.block.noteTone) }
                    Repeater {
                        model: root.block.pills

                        Tag {
                            required property string modelData

                            text: modelData
                            color: Tones.of(root.block.noteTone)
                        }
                    }
                }
            }
        }
        Rectangle { Layout.fillWidth: true; visible: root.block.footer !== ""; implicitHeight: 1; color: Tones.edge }
        Small { Layout.fillWidth: true; visible: text !== ""; text: root.block.footer }
    }

    component Small: Regular {
        size: Theme.Small
        color: Theme.muted
        start: true
    }
}
