import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core

// The sum of a party's bills of one type, and what is due of it.
Rectangle {
    id: root

    required property string caption // with a place for the {count}
    required property var sums
    property bool isLoading: false

    Layout.fillWidth: true
    Layout.fillHeight: true
    Layout.preferredWidth: 1
    implicitHeight: column.implicitHeight + 2 * Theme.Close
    radius: Theme.ButtonRadius
    color: Theme.raised
    border.color: Theme.edge

    Column {
        id: column
        anchors { left: parent.left; right: parent.right; bottom: parent.bottom; margins: Theme.Near; bottomMargin: Theme.Close }
        opacity: root.isLoading ? 0 : 1

        Regular { width: parent.width; text: Texts.fill(root.caption, {count: root.sums.count}); size: Theme.Small; color: Theme.muted; start: true }
        Semibold { width: parent.width; text: "₹" + root.sums.amount; size: Theme.Title; start: true; lines: 1; leastSize: 8 }
        Regular {
            width: parent.width
            text: Texts.fill(root.sums.isOwedByShop ? qsTr("ledgertopay") : qsTr("ledgertoget"), {amount: root.sums.due})
            size: Theme.Small
            color: Theme.textIn(Theme.danger, Theme.raised)
            start: true
            lines: 1
            leastSize: 8
        }
    }
    Loading { anchors.centerIn: parent; visible: root.isLoading; size: 24 }
}
