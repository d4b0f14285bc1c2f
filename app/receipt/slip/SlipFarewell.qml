import QtQuick
import Quorvan.Core
import Quorvan.Receipt

Column {
    required property slipRow row

    topPadding: Theme.Apart
    bottomPadding: Theme.Far
    spacing: Theme.Close

    SlipText { width: parent.width; text: "*** Thank You For Visiting! ***"; bold: true }
    SlipText { width: parent.width; text: "Please keep this for your records." }
    Rectangle { width: parent.width; height: 1; color: Theme.ink }
    Row {
        anchors.horizontalCenter: parent.horizontalCenter

        SlipText { text: "Powered by"; color: Qt.alpha(Theme.ink, 0.6) }
        SlipText { text: " Quorvan"; bold: true }
    }
}
