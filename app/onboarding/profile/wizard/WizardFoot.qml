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
        Regular { id: backWord; visible: root.hasRoomForWords; text: back.text; color: back.ink; Accessible.ignored: true }
        Item { Layout.fillWidth: true }
        Regular { visible: root.hasRoomForWords; text: next.text; color: next.ink; Accessible.ignored: true }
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
        readonly property color ink: enabled ? Theme.text : Theme.muted

        enabled: target >= 0 && target < BusinessProvider.pageCount
        color: enabled ? Theme.primaryColor : Theme.filled
        bordercolor: !enabled ? Theme.edge : Theme.darkMode ? Theme.divider : color
        iconColor: enabled ? Theme.textOn(color) : ink
        opacity: 1
        iconSize: 20
        onClicked: BusinessProvider.change_page_set(target)
    }
}
