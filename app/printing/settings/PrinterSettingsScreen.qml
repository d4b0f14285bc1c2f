import QtQuick
import QtQuick.Layouts
import QtQuick.Templates as T
import Quorvan.Components
import Quorvan.Core
import Quorvan.Navigation
import Quorvan.Printing

// How this device prints. When it was opened to find a printer for a role, a button leads back to what waits for one.
FocusScope {
    property alias role: printing.role

    PrinterSettings { id: printing }
    BluetoothAdapter { id: bluetooth }

    Rectangle { anchors.fill: parent; color: Theme.page }
    CustomAppBar {
        id: bar
        width: parent.width
        title: qsTr("printsetting")
        backbuttonshowintablet: true
        leading: CustomBackButton { showOnDesktop: PanelPageScope.pushed }
    }
    Flickable {
        id: flickable
        anchors { fill: parent; topMargin: bar.height; bottomMargin: back.height }
        contentHeight: column.height + 2 * Theme.Apart
        boundsBehavior: Flickable.StopAtBounds
        clip: true
        T.ScrollBar.vertical: Scrollbar {}

        Column {
            id: column
            x: (flickable.width - width) / 2
            y: Theme.Apart
            width: Math.min(640, flickable.width - 2 * Theme.Apart)
            spacing: Theme.Far

            SettingsSection {
                title: qsTr("selectprinter")

                PrinterTypeRow { settings: printing; type: "regular"; iconName: "print"; text: qsTr("regprinter"); subtitle: qsTr("device") }
                PrinterTypeRow {
                    visible: bluetooth.isThere
                    settings: printing
                    type: "bluetooth"
                    iconName: "bluetooth"
                    text: qsTr("btp")
                    subtitle: qsTr("thermalprinter")
                }
                PrinterTypeRow { settings: printing; type: "wifi"; iconName: "wifi"; text: qsTr("networkprinter"); subtitle: qsTr("networkprinterhint") }
                PrinterTypeRow { settings: printing; type: "usb"; iconName: "usb"; text: qsTr("usbprinter"); subtitle: qsTr("printerinstalled") }
            }
            SavedPrintersSection { visible: printing.savedPrinters.count > 0; settings: printing }
            PrinterRolesSection { visible: printing.savedPrinters.count > 0 }
            PageSizeSection { visible: printing.printerType === "regular"; settings: printing }
            ConnectSection {
                visible: printing.printerType === "wifi" || printing.printerType === "usb"
                      || (printing.printerType === "bluetooth" && bluetooth.isThere)
                settings: printing
                bluetooth: bluetooth
            }
            PrinterCard {
                width: parent.width
                iconName: "bolt"
                title: qsTr("autoprint")
                subtitle: printing.autoPrint && printing.isOffInShop
                          ? Texts.fill(qsTr("autoprintoffinshop"), {page: qsTr("common_setting")}) : qsTr("autoprinthint")
                wraps: true

                CustomToggleSwitch {
                    text: qsTr("autoprint")
                    value: printing.autoPrint
                    onChanged: on => printing.autoPrint = on
                }
            }
            RowLayout {
                width: parent.width
                spacing: Theme.Close

                Icon { Layout.alignment: Qt.AlignTop; name: "info_outline"; size: 18; color: Theme.muted }
                Regular {
                    Layout.fillWidth: true
                    text: ({regular: qsTr("hint"), bluetooth: bluetooth.isThere ? qsTr("bluetoothsettingshint") : undefined,
                            usb: qsTr("usbsettingshint"), wifi: qsTr("wifisettingshint")})[printing.printerType]
                          ?? qsTr("selectformat")
                    size: Theme.Small
                    color: Theme.muted
                    start: true
                }
            }
        }
    }
    FootBar {
        id: back
        anchors.bottom: parent.bottom
        width: parent.width
        columnWidth: 640
        shown: printing.found !== ""

        MyButton {
            Layout.fillWidth: true
            text: Texts.fill(qsTr("goonwithprinter"), {name: printing.found})
            onClicked: ThisPage.close()
        }
    }
}
