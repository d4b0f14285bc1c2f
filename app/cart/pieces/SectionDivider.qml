import QtQuick
import Quorvan.Core

Rectangle {
    implicitHeight: 1
    color: Qt.alpha(Theme.muted, 0.2)
}
