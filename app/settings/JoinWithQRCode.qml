import QtQuick
import QtQuick.Layouts
import QtQuick.Templates as T
import Quorvan.Account
import Quorvan.Components
import Quorvan.Core
import Quorvan.Scanner
import Quorvan.Server
import Quorvan.Settings

// The user's own card: whoever scans it opens a chat with them.
Rectangle {
    id: root

    color: Theme.filled

    Loading {
        anchors.centerIn: parent
        visible: OwnCard.isSharing
    }
    Flickable {
        anchors.fill: parent
        visible: !OwnCard.isSharing
        contentHeight: column.height
        T.ScrollBar.vertical: Scrollbar {}

        ColumnLayout {
            id: column
            width: parent.width
            spacing: 0

            Rectangle {
                id: region
                Layout.alignment: Qt.AlignHCenter
                implicitWidth: Math.min(320, root.width)
                implicitHeight: 600
                color: OwnCard.isSharing ? Theme.paper : "transparent" // or the saved picture would be black around it
                Component.onCompleted: OwnCard.shareCard = region

                Rectangle {
                    id: card
                    anchors.centerIn: parent
                    width: Math.min(300, parent.width - 20)
                    height: 400
                    radius: 20
                    color: Theme.paper
                    border.color: Theme.divider

                    ColumnLayout {
                        anchors { left: parent.left; right: parent.right; top: parent.top; topMargin: 60 }
                        spacing: 0

                        Semibold { Layout.fillWidth: true; text: AuthProvider.profile.userName; size: 16; color: Theme.ink; lines: 1 }
                        Regular { Layout.fillWidth: true; text: qsTr("enjoywithus") + " ~ Quorvan"; size: 12; color: Qt.alpha(Theme.ink, 0.6) }
                        QrCode {
                            Layout.alignment: Qt.AlignHCenter
                            Layout.topMargin: 15
                            implicitWidth: Math.min(260, card.width - 2 * Theme.Close)
                            implicitHeight: implicitWidth
                            text: Urls.deeplinkurl + "chat?phone=" + AuthProvider.profile.mobileNo
                        }
                    }
                }
                Rectangle {
                    anchors.horizontalCenter: parent.horizontalCenter
                    y: 60
                    width: 80
                    height: 80
                    radius: 40
                    color: Theme.paper

                    Avatar {
                        anchors.centerIn: parent
                        size: 76
                        color: Theme.primaryColor
                        name: AuthProvider.profile.userName
                        image: AuthProvider.profile.profilePhoto
                    }
                }
            }
            Regular {
                Layout.fillWidth: true
                Layout.leftMargin: 20
                Layout.rightMargin: 20
                Layout.bottomMargin: 40
                text: qsTr("qrsub")
                size: 16
                color: Theme.muted
            }
        }
    }
}
