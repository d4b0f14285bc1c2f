import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core
import Quorvan.Parties

// A party with open bills, his or ours; it leads to the page on which they are paid.
ListCard {
    id: root

    required property var due

    implicitHeight: 60 + topInset + bottomInset
    Accessible.name: due.name
    onClicked: PartyPages.openLedger(due.party)

    RowLayout {
        anchors { fill: root.background; leftMargin: Theme.Near; rightMargin: Theme.Near }
        spacing: 10

        InitialTile { name: root.due.name.trim() || "U" }
        ColumnLayout {
            spacing: 0

            Semibold { Layout.fillWidth: true; text: root.due.name; start: true; lines: 1 }
            Regular {
                Layout.fillWidth: true
                visible: text !== ""
                text: root.due.contactNumber
                size: Theme.Small
                color: Theme.muted
                start: true
                lines: 1
            }
        }
        Semibold { text: "₹" + root.due.amount }
    }
}
