import QtQuick
import Quorvan.Components
import Quorvan.Core
import Quorvan.Printing

// One printer in a SearchSheet.
PrinterRow {
    id: root

    property bool isConnected: false
    property bool offersConnect: false

    iconColor: isConnected ? Theme.success : Theme.accent

    PrinterBadge { visible: root.isConnected; text: qsTr("connected") }
    Regular {
        visible: !root.isConnected && root.offersConnect
        text: qsTr("connectprinter")
        color: Theme.accent
        fontWeight: Font.DemiBold
    }
    Icon { visible: !root.isConnected && !root.offersConnect; name: "chevron_right"; color: Theme.muted }
}
