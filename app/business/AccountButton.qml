import Quorvan.Business
import Quorvan.Components
import Quorvan.Core

// The way from a device's first screen to the user's account, and so to language and theme.
IconButton {
    text: qsTr("myaccount")
    iconName: "account_circle"
    iconColor: Theme.accent
    onClicked: AccountPage.open()
}
