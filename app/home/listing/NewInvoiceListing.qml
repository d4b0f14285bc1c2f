pragma ComponentBehavior: Bound
import QtQuick
import Quorvan.Business
import Quorvan.Components
import Quorvan.Core
import Quorvan.Home
import Quorvan.Navigation

// Invoice, ledger and stock as tabs. Another business has other tabs, so that nothing typed is carried over.
BusinessFrame {
    property int pageType // always the point of sale

    Repeater {
        id: tabs
        model: Business.posTabs

        EmbeddedPage {
            required property int index
            required property string page
            required properties

            width: parent?.width ?? 0
            height: bar.y
            visible: index === Business.posTabs.currentIndex
            enabled: visible
            focus: visible
            name: page
        }
    }
    Nodata { anchors.centerIn: parent; width: parent.width - 2 * Theme.Far; visible: tabs.count === 0; text: qsTr("notauthorized") }
    PosTabBar { id: bar; anchors.bottom: parent.bottom; width: parent.width; visible: tabs.count > 0 }
}
