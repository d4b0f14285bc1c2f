pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Layouts
import QtQuick.Templates as T
import Quorvan.Business
import Quorvan.Components
import Quorvan.Core
import Quorvan.Navigation
import Quorvan.Payments

// The sheet in which the owner keeps the UPI ids of the business.
SheetFrame {
    id: root

    readonly property var ids: TillSettings.upiIds
    readonly property real roomBesideList: 220
    // In a narrow window it grows with the list; in a wide one it has the size of what it holds.
    property real shareOfWindow: draggedShare || Math.min(0.9, 0.4 + 0.06 * list.count)
    property real draggedShare // until the list changes
    Behavior on shareOfWindow { enabled: !drag.active; NumberAnimation { duration: 300; easing.type: Easing.OutCubic } }

    title: qsTr("upimanageids")
    closesByCrossOnly: true
    ThisPage.unsaved: field.text !== ""
    Component.onCompleted: ids.refresh()

    Item {
        parent: root
        x: 56 // clear of the cross
        width: root.width - 2 * x
        height: 48
        visible: Responsive.isMobile

        Rectangle { anchors.horizontalCenter: parent.horizontalCenter; y: 6; width: 40; height: 5; radius: 3; color: Theme.muted }
        DragHandler {
            id: drag

            property real shareAtFirst

            target: null
            cursorShape: Qt.SizeVerCursor
            onActiveChanged: shareAtFirst = root.shareOfWindow
            onActiveTranslationChanged: {
                if (active) root.draggedShare = Math.max(0.3, Math.min(0.9, shareAtFirst - activeTranslation.y / root.Window.height))
            }
        }
    }
    UpiIdManager {
        id: idManager
        onAdded: {
            field.clear()
            list.awaitsNewId = true
        }
    }

    RetryNotice {
        Layout.fillWidth: true
        Layout.preferredHeight: 40
        visible: shown
        shown: root.ids.lastFailed
        busy: root.ids.loading
        text: root.ids.failure || qsTr("loadfailed")
        onRetried: root.ids.retry()
    }
    ListView {
        id: list

        property bool awaitsNewId
        readonly property real wanted: Responsive.isMobile ? root.shareOfWindow * Window.height - root.roomBesideList : count * 56

        Layout.fillWidth: true
        Layout.margins: -Theme.Tight // the room that a row leaves for its ring
        Layout.preferredHeight: Math.max(48, Math.min(wanted, 0.9 * Window.height - root.roomBesideList))
        clip: true
        boundsBehavior: Flickable.StopAtBounds
        model: root.ids.model
        delegate: UpiIdRow { width: list.width - (bar.visible ? Theme.Near : 0); manager: idManager }
        onCountChanged: {
            if (awaitsNewId) positionViewAtEnd()
            awaitsNewId = false
            root.draggedShare = 0
        }
        T.ScrollBar.vertical: Scrollbar { id: bar }

        Loading { anchors.centerIn: parent; visible: list.count === 0 && root.ids.loading; size: 36 }
        Semibold {
            anchors.centerIn: parent
            visible: list.count === 0 && root.ids.wasLoaded && !root.ids.loading
            text: qsTr("upinoids")
            color: Theme.muted
        }
    }
    Form {
        id: form
        onSubmitted: idManager.add(field.text)

        HeadingTextFormField {
            id: field
            Layout.fillWidth: true
            focus: true
            hint: qsTr("upiaddnewid")
            surface: Theme.raised
            inputMethodHints: Qt.ImhEmailCharactersOnly

            function rule(text) { return idManager.faultOf(text) }
        }
        MyButton {
            Layout.fillWidth: true
            text: root.ids.upiSaving ? qsTr("upisaving") : qsTr("upisaveid")
            iconName: root.ids.upiSaving ? "" : "add"
            isiconfirst: true
            fontWeight: Font.Bold
            radius: 14
            onClicked: form.submit()

            Loading {
                anchors { right: parent.right; verticalCenter: parent.verticalCenter; margins: Theme.Apart }
                visible: root.ids.upiSaving
                size: 18
                color: Theme.textOn(Theme.primaryColor)
            }
        }
    }
}
