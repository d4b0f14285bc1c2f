import Quorvan.Components
import Quorvan.Core

// Asks how a kitchen ticket is to be printed while no printer is saved. It comes by itself, perhaps while the waiter
// types the next dish, so no answer has the keyboard.
SheetFrame {
    title: qsTr("connectprintertitle")
    message: qsTr("kothowtoprint")
    messageColor: Theme.muted
    isInTheWay: true

    SheetAction { text: qsTr("networkprinter"); subtitle: qsTr("kotscanwifi"); iconName: "wifi"; answer: "wifi" }
    SheetAction { text: qsTr("usbprinter"); subtitle: qsTr("printerinstalled"); iconName: "usb"; answer: "usb" }
    SheetAction { text: qsTr("skipprinting"); subtitle: qsTr("kotnopaper"); iconName: "print_disabled"; answer: "skip" }
}
