import QtQuick
import Quorvan.Components
import Quorvan.Core
import Quorvan.Health

// One large figure, on a card whose lower edge has its colour.
Rectangle {
    id: root

    required property var block

    implicitHeight: card.implicitHeight + 2
    radius: Theme.BoxRadius + 1
    color: HealthLook.of(block.tone)

    HealthCard {
        id: card
        anchors { fill: parent; bottomMargin: 2 }
        block: root.block
        title: ""

        Regular { height: 26; text: root.block.icon; size: Theme.Title; Accessible.ignored: true }
        HealthValue { width: card.innerWidth; height: 28; text: root.block.value; size: 22 }
        HealthLabel { width: card.innerWidth; text: root.block.label; fontWeight: Font.DemiBold; lines: 0 }
        HealthLabel { width: card.innerWidth; visible: text !== ""; text: root.block.note; size: 11; lines: 0 }
    }
}
