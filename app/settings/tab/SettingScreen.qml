import QtQuick
import QtQuick.Layouts
import Quorvan.Account
import Quorvan.Components
import Quorvan.Core
import Quorvan.Navigation
import Quorvan.Settings

// The user's account, and all that is set for the program and not for a business.
ColumnPage {
    title: qsTr("myaccount")
    margin: Theme.Close
    spacing: 0

    SettingScreenState { id: tab }

    ProfileHeader { Layout.margins: Theme.Close; Layout.bottomMargin: Theme.Apart; isEditable: !tab.isStaffDevice }
    SettingEntry {
        position: 3
        text: qsTr("policies")
        iconName: "policy"
        onClicked: PanelNavigationProvider.push("AccountPolicy")
    }
    SettingEntry {
        position: 4
        text: qsTr("shareandinvite")
        iconName: "share"
        onClicked: PanelNavigationProvider.push("ShareandInvite")
    }
    SettingEntry {
        position: 4
        text: qsTr("settings")
        iconName: "settings"
        onClicked: PanelNavigationProvider.push("SettingsAccount")
    }
    SettingEntry {
        position: 5
        visible: !tab.isStaffDevice
        text: qsTr("linkedDevices")
        iconName: "link"
        onClicked: PanelNavigationProvider.push("LinkedDevices")
    }
    SettingEntry {
        position: 5
        text: qsTr("FeedBack")
        iconName: "rate_review"
        onClicked: PanelNavigationProvider.push("FeedBackScreen")
    }
    SettingEntry {
        position: 5
        visible: tab.isOperator
        text: qsTr("serverhealth")
        iconName: "heart_broken"
        onClicked: PanelNavigationProvider.push("ServerHealth")
    }
    SettingEntry {
        position: 6
        visible: !tab.isStaffDevice
        text: qsTr("deleteaccount")
        iconName: "delete"
        endsSession: true
        onClicked: tab.deleteAccount()
    }
    SettingEntry {
        position: 7
        visible: !tab.isStaffDevice
        text: qsTr("logout")
        iconName: "logout"
        endsSession: true
        showArrow: false
        onClicked: AuthProvider.signOut()
    }
    Regular { Layout.fillWidth: true; Layout.topMargin: Theme.Apart; text: tab.programVersion; size: Theme.Small; color: Theme.muted }
}
