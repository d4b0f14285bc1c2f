import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core
import Quorvan.Printing

// Its answer is the printer that it has connected, or "manual" for one whose address is to be typed.
SearchSheet {
    required property ActivePrinter active
    readonly property int count: search.found.count
    readonly property string counted: count === 1 ? qsTr("onefounddevice") : Texts.fill(qsTr("founddevices"), {count: count})

    type: "wifi"
    title: qsTr("wifiprinters")
    message: qsTr("automaticscan")
    status: busy ? qsTr("scanning") : qsTr("foundprinters") + (count > 0 ? " · " + counted : "")
    busyText: qsTr("scanningnetwork")
    emptyIcon: "wifi_off"
    emptyText: qsTr("nonetworkprinters")
    emptyHint: qsTr("nonetworkprintershint")
    connectedId: active?.liveId ?? ""
    offersConnect: true
    onSearched: active?.autoConnectIfAvailable(search)
    onChosen: printer => { if (printer.id !== connectedId) connector.connectTo(printer) }

    PrinterConnector { id: connector }

    MyButton { Layout.fillWidth: true; text: qsTr("enteripmanually"); onClicked: ThisPage.close("manual") }
}
