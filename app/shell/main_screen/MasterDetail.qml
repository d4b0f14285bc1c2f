pragma ComponentBehavior: Bound
import QtQuick
import Quorvan.Components
import Quorvan.Navigation
import Quorvan.Shell

// Two panes with a handle between them; in a narrow window one, in which pages cover the root.
FocusScope {
    id: root

    required property BottomBarState main

    // All in one go: between two bindings a page would be laid out for a width that it never gets.
    readonly property var panes: {
        const fixedDetail = PanelNavigationProvider.detailPaneFixedWidth
        const split = Math.round(main.masterWidth(width, PanelNavigationProvider.masterPaneWidth, fixedDetail))
        const rest = width - split - handle.width
        // A page that has arranged its panes, such as an editor, is never cut off: it takes the whole width instead.
        const crowded = PanelNavigationProvider.canPop && rest < 380
            && (fixedDetail > 0 || PanelNavigationProvider.masterCompanion !== null)
        const whole = Qt.rect(0, 0, width, height)
        if (Responsive.isMobile) return {isOne: true, master: whole, detail: whole}
        if (crowded || main.introOnTop) return {isOne: true, master: Qt.rect(0, 0, 0, 0), detail: whole}
        return {isOne: false, master: Qt.rect(0, 0, split, height), detail: Qt.rect(width - rest, 0, rest, height)}
    }

    RightPanel {
        x: layers.detail.x
        width: layers.detail.width
        height: layers.detail.height
        visible: !root.panes.isOne && !PanelNavigationProvider.canPop
    }

    PanelLayers {
        id: layers
        anchors.fill: parent
        focus: true
        sideBySide: !Responsive.isMobile
        master: root.panes.master
        detail: root.panes.detail

        Repeater {
            model: root.main.root ? [root.main.root] : []

            PageView {
                required property PanelPage modelData
                anchors.fill: parent
                page: modelData
                focus: true
            }
        }
    }

    ResizeHandle {
        id: handle
        x: layers.master.width
        height: root.height
        visible: !root.panes.isOne
        onMoved: x => PanelNavigationProvider.masterPaneWidth = root.main.masterWidth(root.width, Math.max(1, x), 0)
    }

    EdgeSwipeBackDetector {
        height: root.height
        enabled: Responsive.isMobile && PanelNavigationProvider.canGoBack && !root.main.introOnTop
    }
}
