import QtQuick
import QtQuick.Templates as T
import Quorvan.Components
import Quorvan.Core
import Quorvan.Dialogs // qmllint disable unused-imports

// Says what the thing under the mouse does, after a moment.
T.ToolTip {
    id: root

    x: (parent.width - width) / 2
    y: parent.height + Theme.Tight
    implicitWidth: implicitContentWidth + 2 * padding
    implicitHeight: implicitContentHeight + 2 * padding
    padding: 6
    margins: Theme.Tight
    delay: 600
    visible: text !== "" && Boolean(parent?.Window.window) // a row may leave its list under the mouse
    onAboutToShow: z = parent.Sheet.sheet?.order ?? 0

    background: Rectangle {
        radius: Theme.Tight
        color: Theme.notice
    }
    contentItem: Regular {
        text: root.text
        color: Theme.textOn(Theme.notice)
        size: Theme.Small
        lines: 1
    }
}
