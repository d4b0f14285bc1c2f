import QtQuick.Layouts
import Quorvan.Printing

// For a receipt printer of the chosen type: the way to a new one.
SettingsSection {
    id: root

    required property PrinterSettings settings
    required property BluetoothAdapter bluetooth
    readonly property bool isWifi: settings.printerType === "wifi"
    readonly property bool isUsb: settings.printerType === "usb"
    readonly property bool isConnected: settings.active.liveId !== "" && settings.active.printer.type === settings.printerType

    title: isWifi ? qsTr("wifiprinter") : isUsb ? qsTr("usbprinter") : qsTr("avldevice")

    PrinterCard {
        visible: !root.isWifi && !root.isUsb
        live: root.isConnected
        iconName: live ? "bluetooth_connected" : "print_disabled"
        title: live ? root.settings.active.printer.name : qsTr("nodevice")
        subtitle: live ? root.settings.active.printer.address : root.bluetooth.isOn ? "" : qsTr("turnonbluetooth")
        wraps: !live

        PrinterBadge { visible: root.isConnected; text: qsTr("connected") }
    }
    PrinterRow {
        Layout.fillWidth: true
        iconName: "add"
        wraps: true
        text: root.isWifi ? (root.isConnected ? qsTr("anotherwifiprinter") : qsTr("scanforprinters"))
            : root.isUsb ? (root.isConnected ? qsTr("anotherusbprinter") : qsTr("scanusbprinters"))
            : root.isConnected ? qsTr("conanodevice") : qsTr("condevice")
        onClicked: root.settings.findPrinter()
    }
}
