import QtQuick
import QtQuick.Layouts
import Quorvan.Signin
import Quorvan.Components
import Quorvan.Core
import Quorvan.Server

// The code to sign in with, and how long it can still be used.
ColumnLayout {
    id: root

    required property int codeSize

    readonly property QrSignIn signIn: LiveChannel.qrSignIn

    spacing: 20

    CopyableText {
        Layout.fillWidth: true
        Layout.topMargin: 20
        horizontalAlignment: TextEdit.AlignHCenter
        text: root.signIn.qrExpired ? qsTr("qrexpired") : qsTr("scanonprimary")
        size: 18
        font.weight: 600
    }

    // White in either theme: a phone could not read the code otherwise.
    Rectangle {
        Layout.alignment: Qt.AlignHCenter
        implicitWidth: root.codeSize + 40
        implicitHeight: root.codeSize + 80
        radius: Theme.BoxRadius
        color: Theme.paper
        border.color: Theme.edge

        Item {
            id: place
            x: 20
            y: 20
            width: root.codeSize
            height: root.codeSize

            QrImageStable {
                id: code
                anchors.fill: parent
                code: root.signIn.qrImage
                visible: valid
                Accessible.role: Accessible.Graphic
                Accessible.name: qsTr("scanonprimary")
            }
            Loading {
                anchors.centerIn: parent
                visible: root.signIn.qrImage === ""
                size: 40
                color: Theme.ink
            }
            Regular {
                anchors.centerIn: parent
                width: parent.width
                visible: root.signIn.qrImage !== "" && !code.valid
                text: qsTr("invalidqr")
                color: Theme.textIn(Theme.danger, Theme.paper)
            }
        }
        QrTimerText {
            anchors { top: place.bottom; topMargin: 12; left: parent.left; right: parent.right }
        }

        Rectangle {
            anchors.fill: place
            visible: root.signIn.qrExpired
            radius: Theme.ButtonRadius
            color: Qt.alpha(Theme.stage, 0.6)

            MyButton {
                anchors.centerIn: parent
                radius: height / 2
                color: Theme.paper
                iconName: "refresh"
                isiconfirst: true
                text: qsTr("refreshqr")
                onClicked: root.signIn.generateQR()
            }
        }
    }

    CopyableText {
        Layout.fillWidth: true
        horizontalAlignment: TextEdit.AlignHCenter
        text: qsTr("scanqrtocontinue")
        font.weight: 700
    }
}
