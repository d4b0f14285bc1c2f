import QtQuick
import Quorvan.Components
import Quorvan.Core

IconButton {
    size: 34
    iconName: "qr_code_scanner"
    iconSize: 20
    iconColor: Theme.accent
    text: qsTr("scanacode")
    focusPolicy: Qt.NoFocus
}
