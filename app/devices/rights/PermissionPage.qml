pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Layouts
import QtQuick.Templates as T
import Quorvan.Components
import Quorvan.Core
import Quorvan.Devices

// What one linked device may use, in each business.
Rectangle {
    id: root

    required property linkedDeviceDatum device
    readonly property bool isLoaded: editor.state === PermissionPageState.Loaded
    readonly property real columnWidth: Math.min(width - 2 * Theme.Apart, 720)

    color: Theme.page
    Component.onCompleted: editor.open(device)

    PermissionPageState {
        id: editor
        onTabChanged: view.contentY = Math.min(view.contentY, tabs.restingY)
    }

    CustomAppBar {
        id: appBar
        width: parent.width
        title: qsTr("linkeddevicepermission")
        backbuttonshowintablet: true
        leading: CustomBackButton { showOnDesktop: true }
    }
    Loading { anchors.centerIn: view; size: 40; visible: editor.state === PermissionPageState.Loading }
    LoadFailed {
        anchors.centerIn: view
        width: root.columnWidth
        visible: editor.state === PermissionPageState.Failed
        reason: editor.failure
        onRetried: editor.retry()
    }
    Flickable {
        id: view
        anchors { top: appBar.bottom; bottom: bar.top; left: parent.left; right: parent.right }
        visible: root.isLoaded
        contentHeight: sections.y + sections.height + Theme.Far
        flickableDirection: Flickable.VerticalFlick
        boundsBehavior: Flickable.StopAtBounds
        clip: true
        T.ScrollBar.vertical: Scrollbar { id: scrollbar }

        IdentityCard { id: identity; x: (view.width - width) / 2; width: root.columnWidth; rights: editor }
        BusinessTabs {
            id: tabs

            readonly property real restingY: identity.height + Theme.Apart

            x: identity.x
            y: Math.max(restingY, view.contentY)
            z: 1
            width: root.columnWidth
            rights: editor
        }
        SearchFieldWidget {
            id: search
            x: identity.x
            y: tabs.restingY + tabs.height + Theme.Close
            width: root.columnWidth
            focus: true
            hint: qsTr("searchmodule")
            onSearched: text => editor.search(text)
            onActiveFocusChanged: if (activeFocus && view.contentY > tabs.restingY) scrollbar.glideTo(tabs.restingY)
        }
        Column {
            id: sections

            x: identity.x
            y: search.y + search.height + Theme.Near
            height: Math.max(implicitHeight, view.height - y - Theme.Far) // the empty rest can be dragged, too
            spacing: Theme.Apart

            Timer { // once all is laid out
                id: sight

                property real top
                property real bottom

                interval: 0
                onTriggered: scrollbar.show(sections.y + top - tabs.height, sections.y + bottom)
            }
            DragHandler {
                property real velocity

                target: null
                yAxis.enabled: false
                onCentroidChanged: if (active && centroid.velocity.x !== 0) velocity = centroid.velocity.x
                onActiveChanged: active ? velocity = 0 : editor.swipe(velocity)
            }
            Repeater {
                model: editor.sections

                ModuleSection {
                    width: root.columnWidth
                    rights: editor
                    sightTop: tabs.y + tabs.height - sections.y
                    onReached: (top, bottom) => {
                        sight.top = top
                        sight.bottom = bottom
                        sight.restart()
                    }
                }
            }
            Regular {
                width: root.columnWidth
                topPadding: 40
                visible: editor.sections.count === 0
                text: qsTr("noresultsfound")
                color: Theme.muted
            }
        }
    }
    FootBar {
        id: bar
        anchors.bottom: parent.bottom
        width: parent.width
        shown: !InputMethod.visible

        Regular {
            Layout.fillWidth: true
            visible: editor.isInDoubt
            text: qsTr("rightsindoubt")
            color: Theme.textIn(Theme.alert, Theme.page)
        }
        MyButton {
            Layout.fillWidth: true
            enabled: root.isLoaded
            text: qsTr("updatepermissions")
            onClicked: editor.submit()
        }
    }
}
