import QtQuick
import QtQuick.Layouts
import Quorvan.Account
import Quorvan.Components
import Quorvan.Core
import Quorvan.Settings

// The user's points: how many, how to earn more, and where they came from.
FocusScope {
    id: root

    readonly property bool showsHistory: tabs.current === 1

    ShareandInviteState { id: points }

    Rectangle { anchors.fill: parent; color: Theme.page }
    ColumnLayout {
        anchors.fill: parent
        spacing: 0

        CustomAppBar {
            Layout.fillWidth: true
            title: qsTr("shareandearn")
            backbuttonshowintablet: true
            leading: CustomBackButton { showOnDesktop: true }
        }
        BalanceCard { Layout.fillWidth: true; balance: points.balance }
        CustomTabBar {
            id: tabs
            Layout.fillWidth: true
            Layout.bottomMargin: Theme.Near
            titles: [qsTr("inviteandearn"), qsTr("pointhistory")]
        }
        Item { // which gives its size to the hidden one, too: a row without any wraps each letter
            Layout.fillWidth: true
            Layout.fillHeight: true

            InviteTab { anchors.fill: parent; visible: !root.showsHistory; points: points }
            ServerListView {
                anchors.fill: parent
                visible: root.showsHistory
                list: CoinHistory
                delegate: CoinRow {}
            }
        }
    }
}
