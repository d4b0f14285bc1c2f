pragma ComponentBehavior: Bound
import QtQuick
import Quorvan.Navigation

// All screens of the main screen's pages. The layout around it says where they lie; as each screen is made once,
// a new layout only moves it. What is put inside is the main screen's own root.
FocusScope {
    id: root

    property rect master // where roots and companions lie; empty: they are not shown
    property rect detail // where the pages lie
    property bool sideBySide: true // false: the pages cover the roots, and companions are not shown
    default property alias rootScreen: rootLayer.data

    readonly property PanelPage companion: sideBySide ? PanelNavigationProvider.masterCompanion : null
    readonly property bool rootCovered: sideBySide ? companion !== null : PanelNavigationProvider.canPop

    KeyboardKeeper { id: keyboard }

    FocusScope {
        id: rootLayer
        x: root.master.x
        y: root.master.y
        width: root.master.width
        height: root.master.height
        visible: width > 0 && !root.rootCovered && !PanelNavigationProvider.moduleRoot
        Component.onCompleted: keyboard.add(rootLayer, false)
    }

    Repeater {
        model: PanelNavigationProvider.livePages
        onItemRemoved: (index, item) => keyboard.remove(item)

        PageView {
            id: view

            readonly property rect area: page.layer === PanelPage.Stacked ? root.detail : root.master

            x: area.x
            y: area.y
            width: area.width
            height: area.height
            visible: width > 0 && (page === PanelNavigationProvider.current || page === root.companion
                                   || page === PanelNavigationProvider.moduleRoot && !root.rootCovered)
            Component.onCompleted: keyboard.add(view, page.layer !== PanelPage.Companion)
        }
    }
}
