import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core
import Quorvan.Devices

// A device in the list. With the keyboard: Enter opens it, Space marks it, Delete asks to log it out.
Slidable {
    id: root

    required property LinkedDevicesState devices
    required property int index
    required property int deviceId
    required property string title
    required property string systemIcon
    required property string lastActive
    required property string address

    width: ListView.view.width
    extentRatio: Math.min(0.25, 120 / width)
    onSwiped: {
        close()
        devices.askToLogOut(deviceId)
    }
    Keys.onReturnPressed: event => card.press(event)
    Keys.onEnterPressed: event => card.press(event)
    Keys.onSpacePressed: event => { if (!event.isAutoRepeat) devices.toggleMark(deviceId) }
    Keys.onDeletePressed: event => { if (!event.isAutoRepeat) devices.askToLogOut(deviceId) }
    actions: SlidableAction {
        iconName: "delete"
        text: qsTr("logoutdevice")
        color: Theme.danger
        onClicked: root.devices.askToLogOut(root.deviceId)
    }

    SimpleContainer {
        id: card
        width: parent.width
        padding: Theme.Near
        leftPadding: Theme.Apart
        rightPadding: Theme.Apart
        focusPolicy: Qt.NoFocus
        color: root.activeFocus ? Qt.tint(Theme.page, Qt.alpha(Theme.accent, 0.08)) : Theme.page
        Accessible.name: root.title
        onPressed: {
            root.ListView.view.currentIndex = root.index
            root.forceActiveFocus()
        }
        onClicked: root.isOpen ? root.close() : root.devices.openPermissions(root.deviceId)
        onPressAndHold: root.devices.selectionMode = true

        contentItem: RowLayout {
            spacing: Theme.Near

            IconTile { iconName: root.systemIcon }
            ColumnLayout {
                spacing: 2

                Regular { Layout.fillWidth: true; text: root.title; fontWeight: 600; start: true; lines: 1 }
                Detail { text: Texts.fill(qsTr("lastactive"), {time: root.lastActive}) }
                Detail { visible: root.address !== ""; text: Texts.fill(qsTr("deviceaddress"), {address: root.address}) }
            }
            MarkBox {
                visible: root.devices.selectionMode
                focusPolicy: Qt.NoFocus
                Accessible.name: root.title
                checkState: Array.from(root.devices.selectedIds).includes(root.deviceId) ? Qt.Checked : Qt.Unchecked
                onClicked: root.devices.toggleMark(root.deviceId)
            }
        }

        DotedDivider { width: parent.width; visible: root.index > 0; rightPadding: Theme.Apart }
    }

    component Detail: Regular {
        Layout.fillWidth: true
        size: Theme.Small
        color: Theme.muted
        start: true
        lines: 1
    }
}
