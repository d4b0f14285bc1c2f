import QtQuick
import Quorvan.Core
import Quorvan.Scanner

// Answers its opener with the text of one code: RootNavigator.push("QRScannerScreen").then(code => ...)
ScannerView {
    function answer(code) { if (code) ThisPage.close(code) }

    aim: Qt.size(260, 260)
    hint: qsTr("scantoconnect")
    readingText: qsTr("scanningqrimage")
    nothingText: qsTr("noqrinimage")
    onCaptured: code => answer(code)
    onTyped: code => answer(code)
}
