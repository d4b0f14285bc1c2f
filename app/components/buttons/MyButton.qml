import QtQuick
import Quorvan.Components
import Quorvan.Core

// The general button: filled with the accent colour unless it is given another.
SimpleContainer {
    id: root

    property color textColor: Theme.textOn(color)
    property int textsize: Theme.Title
    property int fontWeight: Font.Medium
    property string fontFamily: "Manrope"
    property string iconName
    property bool isiconfirst: false
    readonly property bool hasIcon: iconName !== ""
    property bool isQuiet: !enabled // looks as if it can't be pressed; if it can, it says why it does nothing
    property color ink: isQuiet ? Theme.muted : textColor

    implicitHeight: Theme.ButtonHeight
    leftPadding: Theme.Near
    rightPadding: Theme.Near
    radius: Theme.ButtonRadius
    color: Theme.primaryColor
    // The accent can be as dark as the dark page.
    bordercolor: Theme.darkMode && color === Theme.primaryColor ? Theme.divider : color
    // One that can't be pressed is quiet, and still to be read.
    opacity: 1
    surface: !isQuiet || color.a === 0 ? color : Theme.filled
    edge: !isQuiet || bordercolor.a === 0 ? bordercolor : Theme.edge

    implicitWidth: leftPadding + (hasIcon ? icon.width + row.spacing : 0) + Math.ceil(words.advanceWidth) + rightPadding

    // The label's own implicit width changes with its wrapping in Hindi, and a layout gives up on such an item.
    TextMetrics { id: words; font: label.font; text: root.text }
    Row {
        id: row
        anchors { centerIn: parent; horizontalCenterOffset: (root.leftPadding - root.rightPadding) / 2 }
        spacing: Theme.Tight
        layoutDirection: root.isiconfirst ? Qt.LeftToRight : Qt.RightToLeft

        Icon {
            id: icon
            anchors.verticalCenter: parent.verticalCenter
            visible: root.hasIcon
            name: root.iconName
            color: root.ink
            size: root.textsize + 4
        }
        Regular {
            id: label
            // A last letter that overhangs may reach into the padding.
            readonly property real room: root.availableWidth + Theme.Tight

            anchors.verticalCenter: parent.verticalCenter
            width: root.hasIcon ? Math.min(Math.ceil(words.advanceWidth) + Theme.Tight, room - icon.width - row.spacing) : room
            text: root.text
            color: root.ink
            size: root.textsize
            fontWeight: root.fontWeight
            fontFamily: root.fontFamily
            // Beside an icon a long label shrinks to fit.
            lines: root.hasIcon ? 1 : 0
            leastSize: root.hasIcon ? 8 : 0
        }
    }
}
