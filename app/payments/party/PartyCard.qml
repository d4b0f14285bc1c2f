import QtQuick
import QtQuick.Layouts
import Quorvan.Bills
import Quorvan.Components
import Quorvan.Core
import Quorvan.Parties

// Who a party is, and whether it is known not to pay.
RowLayout {
    id: root

    required property string name
    required property string contactNumber
    readonly property int mark: Defaulters.defaulterStatus[contactNumber] ?? Defaulters.None

    spacing: 10

    InitialTile { name: root.name.trim() || "U" }
    ColumnLayout {
        spacing: 0

        Semibold { Layout.fillWidth: true; text: root.name; size: Theme.Title; start: true; lines: 1 }
        Regular { Layout.fillWidth: true; visible: text !== ""; text: root.contactNumber; size: Theme.Small; color: Theme.muted; start: true; lines: 1 }
    }
    BillBadge {
        visible: root.mark !== Defaulters.None
        text: root.mark === Defaulters.Self ? qsTr("defaulter") : qsTr("market_warning")
        tint: root.mark === Defaulters.Self ? Theme.danger : Theme.pending
    }
}
