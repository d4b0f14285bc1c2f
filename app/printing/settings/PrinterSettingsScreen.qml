import QtQuick
import QtQuick.Layouts
import QtQuick.Templates as T
import Quorvan.Components
import Quorvan.Core
import Quorvan.Navigation
import Quorvan.Printing

// How this device prints.
FocusScope {
    PrinterSettings { id: printing }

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
        anchors { fill: parent; topMargin: bar.height }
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
                PrinterTypeRow { settings: printing; type: "wifi"; iconName: "wifi"; text: qsTr("networkprinter"); subtitle: qsTr("networkprinterhint") }
                PrinterTypeRow { settings: printing; type: "usb"; iconName: "usb"; text: qsTr("usbprinter"); subtitle: qsTr("printerinstalled") }
            }
            SavedPrintersSection { visible: printing.savedPrinters.count > 0; settings: printing }
            PrinterRolesSection { visible: printing.savedPrinters.count > 0 }
            PageSizeSection { visible: printing.printerType === "regular"; settings: printing }
            ConnectSection { visible: printing.printerType !== "regular"; settings: printing }
            RowLayout {
                width: parent.width
                spacing: Theme.Close

                Icon { Layout.alignment: Qt.AlignTop; name: "info_outline"; size: 18; color: Theme.muted }
                Regular {
                    Layout.fillWidth: true
                    text: ({regular: qsTr("hint"), usb: qsTr("usbsettingshint"), wifi: qsTr("wifisettingshint")})[printing.printerType]
                          ?? qsTr("selectformat")
                    size: Theme.Small
                    color: Theme.muted
                    start: true
                }
            }
        }
    }
}
