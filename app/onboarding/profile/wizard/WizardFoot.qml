import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core
import Quorvan.Onboarding

// Back, the dots of the steps, Next.
Item {
    id: root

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
        Regular { text: back.text; opacity: back.opacity; Accessible.ignored: true }
        Item { Layout.fillWidth: true }
        Regular { text: next.text; opacity: next.opacity; Accessible.ignored: true }
        Step { id: next; by: 1; iconName: "arrow_forward"; text: qsTr("next") }
    }
    StepDots { anchors.centerIn: parent; count: BusinessProvider.pageCount; current: BusinessProvider.currentPage }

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
