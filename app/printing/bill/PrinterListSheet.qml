import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core
import Quorvan.Printing

// Connects one of the paired Bluetooth printers, which is then its answer.
SearchSheet {
    id: root

    type: "bluetooth"
    title: qsTr("selectprinter")
    status: qsTr("paireddevices")
    busy: search.searching || connector.connecting
    busyText: qsTr("searchingdevice")
    listVisible: !connector.connecting
    emptyText: qsTr("nopairedprinter")
    emptyHint: qsTr("nopairedprinterhint")
    connectedId: connector.linkedId
    offersConnect: true
    onChosen: printer => connector.connectTo(printer)

    PrinterConnector { id: connector; onBackFromSettings: root.refresh() }

    Regular { Layout.fillWidth: true; visible: text !== ""; text: connector.failure; color: Theme.textIn(Theme.danger, Theme.raised) }
    BluetoothSettingsOffer { onAccepted: connector.openBluetoothSettings() }
}
