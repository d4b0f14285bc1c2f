import Quorvan.Components
import Quorvan.Core

// Asks how a bill is to be printed while it has no printer.
SheetFrame {
    title: qsTr("selectprinter")
    message: qsTr("howtoprint")
    messageColor: Theme.muted

    SheetAction { focus: true; text: qsTr("networkprinter"); iconName: "wifi"; answer: "wifi" }
    SheetAction { text: qsTr("usbprinter"); iconName: "usb"; answer: "usb" }
    SheetAction { text: qsTr("pdfprinter"); iconName: "print"; answer: "regular" }
}
