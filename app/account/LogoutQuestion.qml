import QtQml
import Quorvan.Account
import Quorvan.Dialogs

// Signs the user out, after asking.
QtObject {
    function ask() {
        Dialogs.childPopup("ConfirmSheet", {
            title: qsTr("logout"), message: qsTr("logoutquestion"), iconName: "logout"
        }).then(yes => { if (yes) AuthProvider.signOut() })
    }
}
