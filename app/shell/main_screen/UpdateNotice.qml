import Quorvan.Account
import Quorvan.Components

// A line above the main screen while the page of a required update waits for the user's work.
NoticeBar {
    shown: AuthProvider.forceUpdate.isRequired
    text: qsTr("updatewaits")
    iconName: "autorenew"
}
