pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core
import Quorvan.Settings

// How much space the media folders take, and the way to clear them.
FocusScope {
    id: root

    clip: true // the bar waits below the edge
    ThisPage.cancelButton: storage.selectionMode ? selectionBar.closeButton : null

    ManageStorageScreenState { id: storage }

    Rectangle { anchors.fill: parent; color: Theme.page }
    CustomAppBar {
        id: bar
        width: parent.width
        visible: !storage.selectionMode
        title: qsTr("storage")
        backbuttonshowintablet: true
        leading: CustomBackButton { showOnDesktop: true }
    }
    SelectionAppBar {
        id: selectionBar
        anchors.fill: bar
        visible: storage.selectionMode
        storage: storage
        onVisibleChanged: if (root.activeFocus) body.forceActiveFocus() // a button that goes may have had the keyboard
    }
    Loading { anchors.centerIn: parent; size: 40; visible: storage.scanning }
    FocusScope {
        id: body
        anchors { fill: parent; topMargin: bar.height }
        focus: true

        ScrolledColumn {
            anchors.fill: parent
            topMargin: Theme.Near
            bottomMargin: 100
            visible: !storage.scanning

            StorageCard {
                color: Qt.alpha(Theme.accent, 0.08)
                border.color: Qt.alpha(Theme.accent, 0.3)

                RowLayout {
                    Layout.margins: Theme.Near
                    spacing: Theme.Near

                    Icon { name: "info_outline"; size: 20; color: Theme.accent }
                    Regular { Layout.fillWidth: true; text: qsTr("storagehint"); size: Theme.Small; start: true; wrapMode: Text.Wrap; lines: 3 }
                }
            }
            StorageCard {
                RowLayout {
                    Layout.margins: Theme.Apart
                    spacing: Theme.Near

                    Icon { name: "storage"; color: Theme.accent }
                    Regular { Layout.fillWidth: true; text: qsTr("totalmediasize"); start: true }
                    Semibold { text: storage.totalSize; size: Theme.Title }
                }
            }
            StorageCard {
                Repeater {
                    model: storage.items

                    CategoryRow {
                        Layout.fillWidth: true
                        selectionMode: storage.selectionMode
                        onHeld: storage.enterSelectionMode(index)
                        onClicked: storage.toggleItem(index)
                    }
                }
            }
        }
    }
    ClearBar {
        width: parent.width
        storage: storage
        y: root.height - height * shown
    }
}
