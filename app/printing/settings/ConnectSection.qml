import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Printing

// For a receipt printer of the chosen type: the way to a new one, and printing without being asked to.
SettingsSection {
    id: root

    required property PrinterSettings settings
    readonly property bool isWifi: settings.printerType === "wifi"
    readonly property bool isUsb: settings.printerType === "usb"
    readonly property bool isConnected: settings.active.liveId !== ""

    title: isWifi ? qsTr("wifiprinter") : isUsb ? qsTr("usbprinter") : qsTr("avldevice")

    PrinterCard {
        visible: !root.isWifi && !root.isUsb
        live: root.isConnected
        iconName: live ? "bluetooth_connected" : "print_disabled"
        title: live ? root.settings.active.printer.name : qsTr("nodevice")
        subtitle: live ? root.settings.active.printer.address : ""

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
    PrinterCard {
        visible: !root.isUsb
        iconName: "bolt"
        title: qsTr("autoprint")
        subtitle: qsTr("autoprinthint")
        wraps: true

        CustomToggleSwitch {
            text: qsTr("autoprint")
            value: root.settings.autoPrint
            onChanged: on => root.settings.autoPrint = on
        }
    }
}
