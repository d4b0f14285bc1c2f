import QtQuick
import Quorvan.Components
import Quorvan.Core
import Quorvan.Shell

// The brand, while the program starts.
Rectangle {
    id: root

    readonly property bool isSpaced: Texts.currentLang === "en" // Hindi letters hang together

    color: Theme.page

    Splash {}

    Column {
        anchors.centerIn: parent
        spacing: 14

        BrandRow {
            anchors.horizontalCenter: parent.horizontalCenter
            size: 56
        }
        Regular {
            anchors.horizontalCenter: parent.horizontalCenter
            text: qsTr("tagline")
            size: 10
            fontWeight: 600
            font.letterSpacing: root.isSpaced ? 3.5 : 0
            color: Theme.muted
        }
    }

    Column {
        anchors { bottom: parent.bottom; bottomMargin: 50; horizontalCenter: parent.horizontalCenter }
        spacing: 6

        Regular {
            anchors.horizontalCenter: parent.horizontalCenter
            text: qsTr("poweredby")
            size: 9
            fontWeight: 600
            font.letterSpacing: root.isSpaced ? 4 : 0
            color: Theme.muted
        }
        Regular {
            anchors.horizontalCenter: parent.horizontalCenter
            text: Deployment.text("makerName")
            size: 13
            fontWeight: 700
            font.letterSpacing: 0.3
            lineHeight: 1.5
        }
    }
}
