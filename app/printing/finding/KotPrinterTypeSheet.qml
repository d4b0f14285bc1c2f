import Quorvan.Components
import Quorvan.Core

// Asks how a kitchen ticket is to be printed while no printer is saved.
SheetFrame {
    title: qsTr("connectprintertitle")
    message: qsTr("kothowtoprint")
    messageColor: Theme.muted

    SheetAction { text: qsTr("networkprinter"); subtitle: qsTr("kotscanwifi"); iconName: "wifi"; answer: "wifi" }
    SheetAction { text: qsTr("usbprinter"); subtitle: qsTr("printerinstalled"); iconName: "usb"; answer: "usb" }
    // Enter pressed twice after a ticket's note must not begin to search the network.
    SheetAction { focus: true; text: qsTr("skipprinting"); subtitle: qsTr("kotnopaper"); iconName: "print_disabled"; answer: "skip" }
}
