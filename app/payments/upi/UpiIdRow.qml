import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core
import Quorvan.Payments

// A saved UPI id. A press makes it the default one.
SimpleContainer {
    id: root

    required property UpiIdManager manager
    required property var model
    required property string upiId
    required property bool isDefault

    readonly property bool deleting: manager.deletingId === model.id
    readonly property bool defaulting: manager.defaultingId === model.id

    implicitHeight: 48 + topInset + bottomInset
    leftInset: Theme.Tight // for the ring, which the list would cut off
    rightInset: Theme.Tight
    topInset: Theme.Tight
    bottomInset: Theme.Tight
    radius: Theme.BoxRadius
    color: Qt.tint(Theme.raised, Qt.alpha(Theme.accent, 0.06))
    bordercolor: isDefault ? Theme.accent : Theme.divider
    Accessible.name: upiId
    onClicked: if (!isDefault) manager.makeDefault(model.id)

    RowLayout {
        anchors { fill: root.background; leftMargin: Theme.Near; rightMargin: Theme.Tight }
        spacing: Theme.Close

        Semibold { Layout.fillWidth: true; text: root.upiId; start: true; lines: 1; elide: Text.ElideMiddle }
        Rectangle {
            visible: root.isDefault
            implicitWidth: badge.implicitWidth + 2 * Theme.Close
            implicitHeight: 22
            radius: Theme.FieldRadius
            color: Qt.alpha(Theme.accent, 0.15)

            Semibold { id: badge; anchors.centerIn: parent; text: qsTr("upidefault"); size: Theme.Tiny; color: Theme.accent }
        }
        Loading { visible: root.defaulting && !root.isDefault; size: 16 }
        Loading { Layout.margins: 10; visible: root.deleting; size: 20 }
        IconButton {
            visible: !root.deleting
            enabled: !root.defaulting
            iconName: "delete_outline"
            iconSize: 22
            iconColor: Theme.danger
            text: qsTr("upideleteid")
            onClicked: root.manager.remove(root.model.id, root.upiId)
        }
    }
}
