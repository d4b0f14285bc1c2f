import QtQuick
import Quorvan.Components
import Quorvan.Core

// A box to press. (One that can't be pressed is a Rectangle.)
PlainButton {
    id: root

    property color color: Theme.page
    property color bordercolor: color
    property color surface: color // as drawn, which may depend on the state
    property color edge: bordercolor
    property int borderWidth: 1
    property real radius: 0

    implicitWidth: implicitContentWidth + leftPadding + rightPadding
    implicitHeight: implicitContentHeight + topPadding + bottomPadding
    opacity: enabled ? 1 : 0.5

    background: Rectangle {
        color: Theme.touched(root.surface, root.hovered, root.down)
        radius: root.radius
        border.width: root.borderWidth
        border.color: root.edge

        FocusRing { shown: root.visualFocus; around: root.radius }
    }
}
