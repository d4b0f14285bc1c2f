pragma ComponentBehavior: Bound
import QtQuick
import Quorvan.Components
import Quorvan.Navigation
import Quorvan.Shell

// Two panes with a handle between them; in a narrow window one, in which pages cover the root.
FocusScope {
    id: root

    required property BottomBarState main

    readonly property bool narrow: Responsive.isMobile
    // A page that has arranged its panes, such as an editor, is never cut off: it takes the whole width instead.
    readonly property bool crowded: PanelNavigationProvider.canPop && width - masterWidth - handle.width < 380
        && (PanelNavigationProvider.detailPaneFixedWidth > 0 || PanelNavigationProvider.masterCompanion !== null)
    readonly property bool onePane: narrow || crowded || main.introOnTop
    readonly property rect whole: Qt.rect(0, 0, width, height)
    readonly property real masterWidth: Math.round(main.masterWidth(
        width, PanelNavigationProvider.masterPaneWidth, PanelNavigationProvider.detailPaneFixedWidth))

    RightPanel {
        x: layers.detail.x
        width: layers.detail.width
        height: layers.detail.height
        visible: !root.onePane && !PanelNavigationProvider.canPop
    }

    PanelLayers {
        id: layers
        anchors.fill: parent
        focus: true
        sideBySide: !root.narrow
        master: root.narrow ? root.whole : root.onePane ? Qt.rect(0, 0, 0, 0) : Qt.rect(0, 0, root.masterWidth, root.height)
        detail: root.onePane ? root.whole : Qt.rect(handle.x + handle.width, 0, root.width - handle.x - handle.width, root.height)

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
        x: root.masterWidth
        height: root.height
        visible: !root.onePane
        onMoved: x => PanelNavigationProvider.masterPaneWidth = root.main.masterWidth(root.width, Math.max(1, x), 0)
    }

    EdgeSwipeBackDetector {
        height: root.height
        enabled: root.narrow && PanelNavigationProvider.canGoBack && !root.main.introOnTop
    }
}
