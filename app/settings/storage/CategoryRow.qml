import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core
import Quorvan.Settings

// One kind of media with its size; while choosing, behind a round box to tick.
SimpleContainer {
    id: root

    required property StorageItem modelData
    required property int index
    property bool selectionMode
    property real choosing: selectionMode ? 1 : 0
    signal held // or pressed with the right button, or Space

    text: qsTr(modelData.label)
    implicitHeight: 64
    leftInset: Theme.Tight
    rightInset: Theme.Tight
    topInset: Theme.Tight
    bottomInset: Theme.Tight
    radius: Theme.ButtonRadius
    borderWidth: 0
    color: Qt.alpha(Theme.accent, !modelData.selected ? 0 : Theme.darkMode ? 0.18 : 0.08)
    Accessible.role: Accessible.CheckBox
    Accessible.checked: modelData.selected
    onPressAndHold: held()
    Keys.onSpacePressed: event => {
        if (!selectionMode && !event.isAutoRepeat) {
            held()
            event.accepted = true
        }
    }

    Behavior on choosing { NumberAnimation { duration: 200 } }
    Behavior on color { ColorAnimation { duration: 180 } }

    MouseArea { anchors.fill: parent; acceptedButtons: Qt.RightButton; onClicked: root.held() }
    Rectangle { visible: root.index > 0; x: Theme.Apart; width: root.width - 2 * x; height: 1; color: Theme.divider }
    Rectangle {
        x: Theme.Apart
        anchors.verticalCenter: parent.verticalCenter
        width: 24
        height: 24
        radius: 12
        scale: root.choosing
        color: root.modelData.selected ? Theme.accent : "transparent"
        border { width: root.modelData.selected ? 0 : 2; color: Theme.muted }

        Icon { anchors.centerIn: parent; visible: root.modelData.selected; name: "check"; size: 16; color: Theme.textOn(Theme.accent) }
    }
    RowLayout {
        anchors { fill: parent; leftMargin: Theme.Apart + 34 * root.choosing; rightMargin: Theme.Apart }
        spacing: Theme.Near

        IconTile { iconName: root.modelData.icon; iconSize: 20; tint: root.modelData.color; scale: 1 - 0.1 * root.choosing }
        Regular { Layout.fillWidth: true; text: root.text; fontWeight: root.modelData.selected ? 600 : 400; start: true }
        Regular { text: root.modelData.size; color: Theme.muted }
    }
}
