import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core
import Quorvan.Settings

// What is chosen, and the button that clears it.
Rectangle {
    id: root

    required property ManageStorageScreenState storage
    property real shown: storage.selectionMode ? 1 : 0

    implicitHeight: 46 + 2 * Theme.Near
    visible: shown > 0
    color: Theme.raised

    Behavior on shown { NumberAnimation { duration: 220; easing.type: Easing.OutCubic } }

    MouseArea { anchors.fill: parent } // no press reaches a row beneath
    Rectangle { width: parent.width; height: 1; color: Theme.divider }
    RowLayout {
        anchors { fill: parent; leftMargin: Theme.Apart; rightMargin: Theme.Apart }

        ColumnLayout {
            spacing: 0

            Regular {
                Layout.fillWidth: true
                text: root.storage.selectedCount === 1 ? qsTr("oneitemselected")
                    : Texts.fill(qsTr("itemsselected"), {count: root.storage.selectedCount})
                size: Theme.Small
                color: Theme.muted
                start: true
            }
            Semibold { text: root.storage.selectedSize; size: Theme.Title }
        }
        MyButton {
            id: button
            implicitHeight: 46
            leftPadding: Theme.Far
            rightPadding: Theme.Far
            enabled: root.storage.selectionMode && !root.storage.clearing
            text: root.storage.clearing ? qsTr("clearing") : qsTr("clear")
            iconName: root.storage.clearing ? " " : "delete_outline" // the blank leaves room for the spinner
            isiconfirst: true
            color: root.storage.selectionMode ? Theme.danger : Theme.muted
            onClicked: root.storage.confirmClear()

            Loading { x: button.leftPadding; anchors.verticalCenter: parent.verticalCenter; size: 18; visible: root.storage.clearing; color: button.textColor }
        }
    }
}
