pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Layouts
import QtQuick.Templates as T
import Quorvan.Components
import Quorvan.Core
import Quorvan.Restaurant

// The cards of one status.
ColumnLayout {
    id: root

    property alias status: lane.status
    property string title
    property bool showsTitle
    property string action
    property color tone
    readonly property int count: lane.cards.count
    readonly property string heading: `${title} (${count})`

    KitchenLaneState { id: lane }
    Semibold { Layout.fillWidth: true; visible: root.showsTitle; text: root.heading; size: Theme.Heading }
    Rectangle { Layout.fillWidth: true; visible: root.showsTitle; implicitHeight: 3; color: root.tone }
    ListView {
        id: cards
        Layout.fillWidth: true
        Layout.fillHeight: true
        model: lane.cards
        spacing: Theme.Near
        clip: true
        keyNavigationEnabled: false
        boundsBehavior: Flickable.StopAtBounds
        T.ScrollBar.vertical: Scrollbar {}
        delegate: TicketCard {
            width: cards.width - Theme.Close // beside the scroll bar
            action: root.action
            tone: root.tone
            onMoved: lineIds => { DoubleClick.dropRest(); lane.moveOn(lineIds) }
            onCancelled: (lineId, text) => lane.cancel(lineId, text)
        }
    }
}
