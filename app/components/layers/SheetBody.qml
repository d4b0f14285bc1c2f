import QtQuick
import QtQuick.Templates as T
import Quorvan.Components
import Quorvan.Core
import Quorvan.Dialogs
import Quorvan.Navigation

// A sheet's ground, its content, which scrolls when it is too high, and its close button.
AnimatedSheet {
    id: root

    required property Sheet sheet
    required property Item pages // beneath it
    readonly property bool isNews: (content.item as ConfirmSheet)?.isNews ?? false
    readonly property bool closesByCrossOnly: (content.item as SheetFrame)?.closesByCrossOnly ?? false
    readonly property bool isInTheWay: (content.item as SheetFrame)?.isInTheWay ?? false

    kind: sheet.kind
    focus: true
    implicitHeight: content.implicitHeight
    Keys.onPressed: event => { if (!closesByCrossOnly) BackStep.take(event, sheet) }

    ScrollBehind {
        anchors { fill: parent; margins: -Math.max(root.pages.width, root.pages.height) }
        visible: root.isNews
        pages: root.pages
    }

    // At the bottom, the lower corners lie outside the window.
    Rectangle {
        width: parent.width
        height: parent.height + (root.atBottom ? radius : 0)
        radius: 20
        color: Theme.raised
    }

    Flickable {
        id: flickable
        anchors.fill: parent
        contentHeight: content.height
        interactive: contentHeight > height
        boundsBehavior: Flickable.StopAtBounds
        clip: interactive
        T.ScrollBar.vertical: Scrollbar {}

        ScreenLoader { id: content; width: flickable.width; page: root.sheet }
        // Goes with the content: over it, it would hide what is scrolled there.
        IconButton {
            x: flickable.width - width - Theme.Close
            y: Theme.Close
            visible: root.sheet.showCloseButton && !root.atBottom
            text: qsTr("close")
            iconName: "close"
            iconSize: 22
            size: 34
            onClicked: root.sheet.close()
        }
    }
}
