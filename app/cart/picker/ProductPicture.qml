pragma ComponentBehavior: Bound
import QtQuick
import Quorvan.Cart
import Quorvan.Components
import Quorvan.Core

// A product's picture. Without one it has its first letter, in a colour that is always the same.
Rectangle {
    id: root

    required property productFace face
    required property int stockId
    readonly property color tone: Theme.userColor(stockId)
    readonly property bool showsPicture: pictures.count > 0 && (pictures.itemAt(0) as Picture)?.status === Image.Ready

    radius: Theme.FieldRadius
    color: Qt.alpha(tone, Theme.darkMode ? 0.22 : 0.13)

    Regular {
        anchors.centerIn: parent
        anchors.verticalCenterOffset: root.face.showLowStock ? -6 : 0
        visible: !root.showsPicture // which may be transparent
        text: root.face.initial
        size: 24
        fontWeight: Font.Bold
        color: Qt.tint(root.tone, Qt.alpha(Theme.text, 0.35))
    }
    Repeater {
        id: pictures
        model: root.face.picture !== "" ? 1 : 0

        Picture {
            anchors.fill: parent
            image: root.face.picture
            radius: root.radius
            cover: root.width <= root.height // a card's wide frame would cut half of it off
            fallbackIcon: ""
        }
    }
    Repeater {
        model: root.face.showLowStock ? 1 : 0

        Rectangle {
            y: root.height - height
            width: root.width
            height: 18
            color: Qt.tint(Theme.page, Qt.alpha(warning.color, 0.2))

            Regular {
                id: warning
                width: parent.width
                height: 16
                text: qsTr("lowstock")
                size: Theme.Tiny
                fontWeight: Font.Bold
                color: Theme.textIn(Theme.alert, Theme.page)
                lines: 1
            }
            Rectangle { y: 16; width: parent.width; height: 2; color: warning.color }
        }
    }
}
