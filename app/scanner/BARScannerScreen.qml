import QtQuick
import Quorvan.Core
import Quorvan.Components
import Quorvan.Scanner

// Scans products for another device of this account, which sent the request.
ScannerView {
    property alias scanRequest: codeSender.scanRequest
    property bool openedByItself: false // then it only films: a hand scanner goes on working for this till

    takesHandScans: !openedByItself
    aim: Qt.size(300, 170)
    productCodes: true
    hint: qsTr("scanonebyone")
    readingText: qsTr("scanningbarcodeimage")
    nothingText: qsTr("nobarcodeinimage")
    onLacksCameraChanged: if (lacksCamera && openedByItself) ThisPage.close()
    onCaptured: code => codeSender.detect(code)
    onTyped: code => codeSender.send(code)

    ScanSender { id: codeSender }

    Rectangle {
        anchors.horizontalCenter: parent.horizontalCenter
        y: 6
        width: sent.width + 28
        height: sent.height + 12
        radius: 20
        color: Qt.alpha(Theme.stageText, 0.15)

        Semibold {
            id: sent
            anchors.centerIn: parent
            text: Texts.fill(qsTr("sentcount"), {count: codeSender.sentCount})
            color: Theme.stageText
        }
    }
    SendStatus {
        anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom; bottomMargin: 190 }
        width: Math.min(implicitWidth, parent.width - 2 * Theme.Apart)
        sender: codeSender
    }
}
