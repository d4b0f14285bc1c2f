import QtQuick
import Quorvan.Navigation
import Quorvan.Scanner

// Answers its opener with the text of one code: RootNavigator.push("QRScannerScreen").then(code => ...)
ScannerView {
    id: root

    property bool answered: false

    function answer(code) {
        if (answered || !code) return
        answered = true // before another code is seen
        RootNavigator.pop(code)
    }

    aim: Qt.size(260, 260)
    hint: qsTr("scantoconnect")
    readingText: qsTr("scanningqrimage")
    nothingText: qsTr("noqrinimage")
    onCaptured: code => answer(code)
    onTyped: code => answer(code)
    onClosed: RootNavigator.pop()
}
