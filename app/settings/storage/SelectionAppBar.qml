import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core
import Quorvan.Settings

// The title row while kinds of media are being chosen.
Rectangle {
    id: root

    required property ManageStorageScreenState storage
    readonly property Item closeButton: cross
    readonly property color ink: Theme.textOn(color)

    color: Theme.darkMode ? Theme.raised : Theme.primaryColor

    RowLayout {
        anchors { fill: parent; leftMargin: Theme.Apart; rightMargin: Theme.Close }
        spacing: Theme.Close

        IconButton { id: cross; iconName: "close"; iconColor: root.ink; text: qsTr("close"); onClicked: root.storage.exitSelection() }
        Semibold {
            Layout.fillWidth: true
            text: Texts.fill(qsTr("kindsselected"), {count: root.storage.selectedCount})
            size: Theme.Title
            color: root.ink
            start: true
        }
        MyButton {
            implicitHeight: 40
            text: root.storage.allSelected ? qsTr("deselectall") : qsTr("selectall")
            textsize: Theme.Body
            color: root.color
            onClicked: root.storage.toggleSelectAll()
        }
    }
}
