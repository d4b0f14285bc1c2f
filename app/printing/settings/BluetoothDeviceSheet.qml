import QtQuick
import Quorvan.Dialogs
import Quorvan.Printing

// A desktop doesn't scan for Bluetooth devices: this says so, and leads to where the system pairs them.
SearchSheet {
    id: root

    property bool rescanOnResume: false

    function refresh() { Messages.replaceSnackBar(qsTr("nobluetoothscan")) }

    title: qsTr("selectprinting")
    status: qsTr("avldevice")
    emptyIcon: "bluetooth_disabled"
    emptyText: qsTr("nodevicesfound")
    listHeight: 136
    Window.onActiveChanged: {
        if (!Window.active || !rescanOnResume) return
        rescanOnResume = false
        refresh()
    }

    PrinterConnector { id: connector }

    BluetoothSettingsOffer { onAccepted: { root.rescanOnResume = true; connector.openBluetoothSettings() } }
}
