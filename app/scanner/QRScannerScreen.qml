import QtQuick
import Quorvan.Core
import Quorvan.Scanner

// Answers its opener with the text of one code: RootNavigator.push("QRScannerScreen").then(code => ...)
ScannerView {
    property bool onGoods: false // the code is printed on goods, and connects nothing

    function answer(code) { if (code) ThisPage.close(code) }

    aim: onGoods ? Qt.size(300, 170) : Qt.size(260, 260)
    hint: onGoods ? qsTr("scangoodscode") : qsTr("scantoconnect")
    readingText: onGoods ? qsTr("scanningbarcodeimage") : qsTr("scanningqrimage")
    nothingText: onGoods ? qsTr("nobarcodeinimage") : qsTr("noqrinimage")
    onCaptured: code => answer(code)
    onTyped: code => answer(code)
}
