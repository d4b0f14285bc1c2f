import QtQuick
import Quorvan.Receipt

Item {
    required property slipRow row

    implicitHeight: 11

    Rectangle { y: 5; width: parent.width; height: 1; color: "#DDDDDD" }
}
