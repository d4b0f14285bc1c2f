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
    Rectangle { width: parent.width; height: 1; color: "#000000" }
    Row {
        anchors.horizontalCenter: parent.horizontalCenter

        SlipText { text: "Powered by"; color: "#676767" }
        SlipText { text: " Quorvan"; bold: true }
    }
}
