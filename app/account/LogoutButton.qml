import QtQuick
import Quorvan.Account
import Quorvan.Components
import Quorvan.Core
import Quorvan.Dialogs

// Signs the user out, after asking.
IconButton {
    text: qsTr("logout")
    iconName: "logout"
    iconColor: Theme.muted
    onClicked: Dialogs.childPopup("ConfirmSheet", {
        title: qsTr("logout"), message: qsTr("logoutquestion"), iconName: "logout"
    }).then(yes => { if (yes) AuthProvider.signOut() })
}
