import QtQuick
import QtQuick.Templates as T
import Quorvan.Core
import Quorvan.Components
import Quorvan.Dialogs
import Quorvan.Navigation

// A sheet over the window: at its bottom when it is narrow, in its middle otherwise.
T.Popup {
    id: root

    required property Sheet sheet
    required property Item window // fills the window

    readonly property bool atBottom: Responsive.isMobile

    parent: window
    z: sheet.order
    width: atBottom ? window.width : Math.min(window.width - 48, sheet.kind === Sheet.Popup ? 420 : 480)
    height: Math.min(content.implicitHeight, window.height * (atBottom ? 1 : 0.9))
    x: (window.width - width) / 2
    y: atBottom ? window.height - height : (window.height - height) / 2
    modal: true
    focus: true
    closePolicy: sheet.barrierDismissible ? T.Popup.CloseOnEscape | T.Popup.CloseOnPressOutside : T.Popup.NoAutoClose
    onClosed: sheet.close()
    Component.onCompleted: open()

    Connections {
        target: root.sheet
        function onClosed() { root.close() }
    }

    T.Overlay.modal: Rectangle { color: "#8A000000" }

    contentItem: AnimatedSheet {
        kind: root.sheet.kind
        atBottom: root.atBottom
        focus: true
        Sheet.sheet: root.sheet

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

            Loader {
                id: content
                width: flickable.width
                focus: true
                onLoaded: item.focus = true
                Component.onCompleted: setSource(root.sheet.content, root.sheet.properties)
            }
        }

        IconButton {
            anchors { top: parent.top; right: parent.right; margins: Theme.Close }
            visible: root.sheet.showCloseButton && !root.atBottom
            text: qsTr("close")
            iconName: "close"
            iconSize: 22
            size: 34
            onClicked: root.sheet.close()
        }
    }
}
