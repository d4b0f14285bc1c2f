import QtQuick
import Quorvan.Core
import Quorvan.Components

// The dashed box that takes an upload: an icon or picture and what to do, or a preview of what was taken.
SimpleContainer {
    id: root

    property string svg // in place of the icon
    property string iconName
    property int iconSize: 40
    property color iconColor: Theme.muted
    property string title
    property int titleSize: Theme.Small
    property color titleColor: Theme.text
    property string subtitle
    property color subtitleColor: Theme.muted
    property color borderColor: Theme.line
    property alias child: preview.data // while it is visible, in place of all the above; it has the whole box
    readonly property bool hasPreview: preview.visibleChildren.length > 0

    implicitWidth: 260
    implicitHeight: 150
    radius: Theme.BoxRadius
    borderWidth: 0
    color: Theme.filled
    padding: Theme.Close

    contentItem: Item {
        Column {
            anchors.centerIn: parent
            width: parent.width
            visible: !root.hasPreview
            spacing: 6

            Picture {
                anchors.horizontalCenter: parent.horizontalCenter
                visible: image !== ""
                width: root.iconSize
                height: root.iconSize
                image: root.svg
                cover: false
                tint: root.iconColor
                fallbackIcon: ""
            }
            Icon {
                anchors.horizontalCenter: parent.horizontalCenter
                visible: name !== "" && !root.svg
                name: root.iconName
                size: root.iconSize
                color: root.iconColor
            }
            Regular {
                width: parent.width
                visible: text !== ""
                text: root.title || (root.svg || root.iconName || root.subtitle ? "" : qsTr("taphere"))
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

    Item {
        id: preview
        anchors.fill: parent
        clip: true
    }
    DashedBorder {
        anchors.fill: parent
        color: root.borderColor
        radius: root.radius
        strokeWidth: root.hasPreview ? 1.8 : 1.6
        dashLength: root.hasPreview ? 7 : 6
        gap: 4
    }
}
