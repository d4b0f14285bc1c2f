import Quorvan.Account
import Quorvan.Components
import Quorvan.Core

// The logout of a title row.
IconButton {
    text: qsTr("logout")
    iconName: "logout"
    iconColor: Theme.muted
    onClicked: AuthProvider.signOut()
}
