import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core
import Quorvan.Printing

// Its answer is a printer, or "manual" for one whose address is to be typed.
SearchSheet {
    type: "wifi"
    title: qsTr("wifiprinters")
    status: busy ? qsTr("scanningport") : qsTr("foundprinters")
    refreshText: qsTr("rescanprinters")
    emptyIcon: "wifi_off"
    emptyText: qsTr("nowifiprinters")
    emptyHint: qsTr("nowifiprintershint")
    rowSubtitle: qsTr("printerport")
    onChosen: printer => ThisPage.close(printer)

    MyButton { Layout.fillWidth: true; text: qsTr("enteripmanually"); onClicked: ThisPage.close("manual") }
}
