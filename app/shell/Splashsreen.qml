import QtQuick
import Quorvan.Core

Item {
    Text {
        anchors.centerIn: parent
        text: "Quorvan"
        color: Theme.text
        textFormat: Text.PlainText
    }
}
