import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core

// A row of a menu or sheet: what it does, with an icon or a picture before it.
SimpleContainer {
    id: root

    property string iconName
    property string image // in place of the icon
    property color iconColor: Theme.accent // tints the picture, too
    property color bgColor: Qt.alpha(iconColor, 0.12)
    property int hight: iconName ? 24 : 10 // of the icon or picture
    property alias newchild: leading.data // in place of the circle
    property color labelColor: Theme.text
    property string subtitle
    property bool showArrow: true
    property bool showBorder: false
    property color borderColor: Theme.accent

    color: "transparent"
    bordercolor: showBorder ? borderColor : "transparent"
    radius: Theme.BoxRadius
    horizontalPadding: showBorder ? Theme.Near : 0
    verticalPadding: showBorder ? Theme.Close : 0

    implicitHeight: row.implicitHeight + topPadding + bottomPadding
    implicitWidth: row.implicitWidth + leftPadding + rightPadding

    RowLayout {
        id: row
        anchors { fill: parent; leftMargin: root.leftPadding; rightMargin: root.rightPadding }
        spacing: 10

        RowLayout {
            id: leading
            visible: children.length > 0
        }
        Rectangle {
            visible: !leading.visible
            implicitWidth: 40
            implicitHeight: 40
            radius: 20
            color: root.bgColor

            Icon {
                anchors.centerIn: parent
                name: root.iconName
                size: root.hight
                color: root.iconColor
            }
            Picture {
                anchors.centerIn: parent
                visible: root.iconName === ""
                width: root.hight
                height: root.hight
                image: root.image
                cover: false
                tint: root.image.toLowerCase().endsWith(".svg") ? root.iconColor : "transparent"
                fallbackIcon: ""
            }
        }
        ColumnLayout {
            spacing: 0
            Regular {
                Layout.fillWidth: true
                text: root.text
                size: Theme.Title
                fontWeight: Font.Medium
                color: root.labelColor
                start: true
                wrapMode: Text.Wrap
                lines: 2
            }
            Regular {
                Layout.fillWidth: true
                visible: text !== ""
                text: root.subtitle
                size: Theme.Small
                color: Theme.muted
                start: true
                wrapMode: Text.Wrap
                lines: 2
            }
        }
        Icon {
            visible: root.showArrow
            name: "arrow_forward_ios"
            size: 18
        }
    }
}
