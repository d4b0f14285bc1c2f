import QtQuick
import QtQuick.Templates as T
import Quorvan.Components
import Quorvan.Core
import Quorvan.Dialogs
import Quorvan.Navigation

// A sheet over the window: at its bottom when it is narrow, in its middle otherwise. News stands at the left there,
// within the list, which is never less than 310 wide: the bill that may have to be written down lies at the right.
T.Popup {
    id: root

    required property Sheet sheet
    required property Item window // fills the window
    required property bool isBeneathNews // then it must not hide the pages that the news speaks of

    readonly property bool atBottom: Responsive.isMobile
    readonly property bool isNews: (contentItem as SheetBody)?.isNews ?? false
    property bool isAnswered // else a press beside it closes it
    readonly property bool closesByPressBeside: sheet.barrierDismissible && !sheet.isHeldUp && !sheet.holdsUnsavedInput && !(contentItem as SheetBody)?.closesByCrossOnly

    parent: window
    z: sheet.order
    width: atBottom ? window.width : isNews ? 286 : Math.min(window.width - 48, sheet.kind === Sheet.Popup ? 420 : 480)
    height: Math.min(implicitContentHeight, window.height * (atBottom ? 1 : 0.9))
    x: isNews && !atBottom ? 12 : Math.round((window.width - width) / 2) // lines between two pixels would blur
    y: Math.round((window.height - height) / (atBottom ? 1 : 2))
    opacity: isBeneathNews ? 0 : 1
    dim: !isBeneathNews
    modal: true
    focus: true
    closePolicy: closesByPressBeside ? T.Popup.CloseOnPressOutside : T.Popup.NoAutoClose
    onAboutToHide: if (!isAnswered && (contentItem as SheetBody)?.isInTheWay) DoubleClick.dropTyping()
    onClosed: sheet.close()
    onVisibleChanged: DoubleClick.dropRest()
    Component.onCompleted: open()

    Connections {
        target: root.sheet
        function onClosed() { root.isAnswered = true; root.close() }
    }

    T.Overlay.modal: Rectangle { color: Qt.alpha(Theme.stage, 0.54) }

    contentItem: SheetBody { sheet: root.sheet; atBottom: root.atBottom; pages: root.window }

    Binding {
        target: root.window
        property: "newsOrder"
        value: root.z
        when: root.isNews && root.visible
    }
    // The pages end above news about them, so that all of them can be read.
    Binding {
        target: root.window
        property: "covered"
        value: root.height
        when: root.isNews && root.atBottom && root.visible
    }
}
