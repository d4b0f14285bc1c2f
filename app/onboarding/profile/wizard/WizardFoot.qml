import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core
import Quorvan.Onboarding

// Back, the dots of the steps, Next.
Item {
    id: root

    readonly property bool hasRoomForWords: row.width > dots.width + 2 * (back.width + backWord.implicitWidth + 2 * row.spacing)

    implicitHeight: row.height + 2 * Theme.Near
    onVisibleChanged: if (visible) MessagePlace.bar = root
    Component.onCompleted: MessagePlace.bar = root

    Rectangle { width: parent.width; height: 1; color: Theme.divider }
    RowLayout {
        id: row
        anchors.centerIn: parent
        width: Math.min(parent.width - 2 * Theme.Near, 560)
        spacing: Theme.Close

        Step { id: back; by: -1; iconName: "arrow_back"; text: qsTr("back") }
        Regular { id: backWord; visible: root.hasRoomForWords; text: back.text; opacity: back.opacity; Accessible.ignored: true }
        Item { Layout.fillWidth: true }
        Regular { visible: root.hasRoomForWords; text: next.text; opacity: next.opacity; Accessible.ignored: true }
        Step { id: next; by: 1; iconName: "arrow_forward"; text: qsTr("next") }
    }
    StepDots {
        id: dots
        anchors.centerIn: parent
        room: row.width - 2 * (back.width + row.spacing)
        count: BusinessProvider.pageCount
        current: BusinessProvider.currentPage
    }

    component Step: IconButton {
        required property int by
        readonly property int target: BusinessProvider.currentPage + by

        enabled: target >= 0 && target < BusinessProvider.pageCount
        color: Theme.primaryColor
        bordercolor: Theme.darkMode ? Theme.divider : color
        iconColor: Theme.textOn(color)
        iconSize: 20
        onClicked: BusinessProvider.change_page_set(target)
    }
}
