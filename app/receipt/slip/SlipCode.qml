import QtQuick
import Quorvan.Receipt
import Quorvan.Scanner

Column {
    id: root

    required property slipRow row

    bottomPadding: 4

    // 140 for the code, the rest for the white around it.
    QrCode { anchors.horizontalCenter: parent.horizontalCenter; width: 180; height: 180; level: QrCode.M; text: root.row.text }
    SlipText { width: parent.width; text: "Scan & Pay (UPI)"; bold: true }
}
