import QtQuick
import QtQuick.Layouts
import Quorvan.Chat
import Quorvan.Core
import Quorvan.Components

// The chats of the account.
Rectangle {
    color: Theme.page

    TapHandler { onTapped: search.focus = false }

    ColumnLayout {
        anchors.fill: parent
        anchors.topMargin: 10
        spacing: 0

        InputFormField {
            id: search
            Layout.fillWidth: true
            Layout.leftMargin: Theme.Apart
            Layout.rightMargin: Theme.Apart
            Layout.bottomMargin: Theme.Close
            hint: qsTr("searchchat")
        }
        ChatRoomShimmer {
            Layout.fillWidth: true
            Layout.fillHeight: true
        }
    }
}
