import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core
import Quorvan.Onboarding

// Back, the dots of the steps, Next.
FootBar {
    id: root

    readonly property bool hasRoomForWords: room > dots.width + 2 * (back.width + backWord.implicitWidth + 2 * row.spacing)

    isLined: true
    columnWidth: 560

    Item {
        Layout.fillWidth: true
        implicitHeight: row.height

        RowLayout {
            id: row
            width: root.room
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
            room: root.room - 2 * (back.width + row.spacing)
            count: BusinessProvider.pageCount
            current: BusinessProvider.currentPage
        }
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
