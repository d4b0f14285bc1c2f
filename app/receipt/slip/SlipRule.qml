import QtQuick
import Quorvan.Core
import Quorvan.Receipt

Item {
    required property slipRow row

    implicitHeight: 11

    Rectangle { y: 5; width: parent.width; height: 1; color: Qt.alpha(Theme.ink, 0.13) }
}
