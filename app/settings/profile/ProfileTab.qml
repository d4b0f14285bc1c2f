import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core
import Quorvan.Settings

// The user's own profile: its editor, and the card with the QR code.
FocusScope {
    id: root

    readonly property bool showsCard: tabs.current === 1

    Rectangle { anchors.fill: parent; color: Theme.page }
    ColumnLayout {
        anchors.fill: parent
        spacing: 0

        CustomAppBar {
            Layout.fillWidth: true
            title: root.showsCard ? qsTr("scanqr") : qsTr("profile")
            backbuttonshowintablet: true
            leading: CustomBackButton { showOnDesktop: true }
            actions: IconButton {
                visible: root.showsCard
                enabled: !OwnCard.isSharing
                text: qsTr("share")
                iconName: "share"
                iconColor: Theme.accent
                onClicked: OwnCard.share()
            }
        }
        CustomTabBar { id: tabs; Layout.fillWidth: true; titles: [qsTr("profile"), "QR"] }
        EditProfileScreen { Layout.fillWidth: true; Layout.fillHeight: true; visible: !root.showsCard }
        JoinWithQRCode { Layout.fillWidth: true; Layout.fillHeight: true; visible: root.showsCard; clip: true }
    }
}
