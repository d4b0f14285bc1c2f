import QtQuick
import QtQuick.Layouts
import Quorvan.Account
import Quorvan.Components
import Quorvan.Core
import Quorvan.Navigation

// Who is signed in, and the way to their profile.
RowLayout {
    property alias isEditable: edit.visible

    spacing: Theme.Near

    Avatar { size: 50; color: Theme.primaryColor; name: AuthProvider.profile.userName; image: AuthProvider.profile.profilePhoto }
    ColumnLayout {
        spacing: 0

        Regular {
            Layout.fillWidth: true
            text: AuthProvider.profile.userName
            size: Theme.Heading
            fontWeight: Font.Bold
            start: true
            wrapMode: Text.Wrap
            lines: 2
        }
        Regular {
            Layout.fillWidth: true
            text: AuthProvider.profile.about || qsTr("addaboutyours")
            size: Theme.Small
            color: Theme.muted
            start: true
        }
    }
    IconButton {
        id: edit
        text: qsTr("editprofile")
        iconName: "edit"
        iconColor: Theme.accent
        onClicked: PanelNavigationProvider.push("ProfileTab")
    }
}
