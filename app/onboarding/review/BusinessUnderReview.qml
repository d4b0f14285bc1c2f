import QtQuick
import QtQuick.Layouts
import QtQuick.Templates as T
import Quorvan.Components
import Quorvan.Core
import Quorvan.Dialogs
import Quorvan.Onboarding

// Stands in for the home of a business that is not approved yet, or suspended.
FocusScope {
    id: root

    required property var business

    readonly property color statusColor: review.isSuspended ? Theme.alert : Theme.pending
    readonly property string statusTitle: review.isSuspended ? qsTr("suspended") : qsTr("underreview")

    BusinessReview { id: review; business: root.business }
    Rectangle { anchors.fill: parent; color: Theme.darkMode ? Theme.page : Qt.darker(Theme.page, 1.045) }
    Flickable {
        id: body
        anchors.fill: parent
        contentHeight: card.y + card.height + Theme.Near
        boundsBehavior: Flickable.StopAtBounds
        clip: true
        T.ScrollBar.vertical: Scrollbar {}

        Rectangle {
            id: card
            x: (body.width - width) / 2
            y: Math.max(Theme.Near, Math.round((body.height - height) / 2))
            width: Math.min(body.width - 2 * Theme.Near, 480)
            height: column.height + 2 * Theme.Apart
            radius: 20
            color: Theme.raised

            ColumnLayout {
                id: column
                x: Theme.Apart
                y: Theme.Apart
                width: card.width - 2 * x
                spacing: Theme.Near

                StatusBadge { Layout.alignment: Qt.AlignHCenter; text: root.statusTitle; tint: root.statusColor }
                IconTile {
                    Layout.alignment: Qt.AlignHCenter
                    size: 76
                    radius: size / 2
                    iconName: review.isSuspended ? "block" : "schedule"
                    iconSize: 38
                    tint: root.statusColor
                }
                Regular {
                    Layout.fillWidth: true
                    text: qsTr("businesslabel") + " " + root.statusTitle
                    size: Theme.Heading
                    fontWeight: Font.Bold
                }
                Regular {
                    Layout.fillWidth: true
                    Layout.topMargin: -Theme.Close
                    text: review.isSuspended ? qsTr("suspendeddesc") : qsTr("underreviewdesc")
                    size: 13
                    color: Theme.muted
                }
                ReviewDetails { Layout.fillWidth: true; review: review }
                ReviewTimeline { Layout.fillWidth: true; isSuspended: review.isSuspended }
                MyButton {
                    Layout.fillWidth: true
                    implicitHeight: Theme.FieldHeight
                    color: review.isSuspended ? Theme.alert : Theme.primaryColor
                    text: review.isSuspended ? qsTr("contactsupport") : qsTr("needhelpcontactsupport")
                    textsize: Theme.Body
                    onClicked: Dialogs.childbottomsheet("SupportTicket")
                }
                Regular { Layout.fillWidth: true; text: qsTr("foranyinformation"); size: Theme.Small; color: Theme.muted }
            }
        }
    }
}
