import QtQuick
import Quorvan.Core
import Quorvan.Components

// The dashed box that takes an upload: an icon and what to do, or a preview of what was taken.
SimpleContainer {
    id: root

    property string iconName
    property int iconSize: 40
    property color iconColor: Theme.muted
    property string title
    property int titleSize: Theme.Small
    property color titleColor: Theme.text
    property string subtitle
    property color subtitleColor: Theme.muted
    property color borderColor: Theme.line

    implicitWidth: 260
    implicitHeight: 150
    radius: Theme.BoxRadius
    borderWidth: 0
    color: Theme.darkMode ? Theme.raised : "#FAFAFA"
    padding: Theme.Close

    contentItem: Item {
        Column {
            anchors.centerIn: parent
            width: parent.width
            spacing: 6

            Icon {
                anchors.horizontalCenter: parent.horizontalCenter
                visible: name !== ""
                name: root.iconName
                size: root.iconSize
                color: root.iconColor
            }
            Regular {
                width: parent.width
                visible: text !== ""
                text: root.title || (root.iconName || root.subtitle ? "" : qsTr("taphere"))
                size: root.titleSize
                fontWeight: Font.Medium
                color: root.titleColor
            }
            Regular {
                width: parent.width
                visible: text !== ""
                text: root.subtitle
                size: Theme.Tiny
                color: root.subtitleColor
            }
        }
    }

    DashedBorder {
        anchors.fill: parent
        color: root.borderColor
        radius: root.radius
        strokeWidth: 1.6
        dashLength: 6
        gap: 4
    }
}
