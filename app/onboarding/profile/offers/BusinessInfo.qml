import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core
import Quorvan.Navigation
import Quorvan.Onboarding

// The last step of the profile, which leads to its further sections. It can be opened by itself, too.
ProfilePage {
    title: qsTr("wizardinfo")

    Regular { Layout.fillWidth: true; text: qsTr("moredetails"); color: Theme.muted; start: true }
    Section { text: qsTr("awards"); iconName: "emoji_events"; onClicked: RootNavigator.push("BusinessAwardRecognition") }
    Rule {}
    Section { text: qsTr("certificate"); iconName: "card_membership" }
    Rule {}
    Section { text: qsTr("associations"); iconName: "groups"; onClicked: RootNavigator.push("BusinessOffers") }

    component Section: ActionWidgetWithIcon {
        id: section
        Layout.fillWidth: true
        horizontalPadding: Theme.Close
        verticalPadding: Theme.Close
        newchild: Icon { name: section.iconName; size: 20 }
    }
    component Rule: Rectangle {
        Layout.fillWidth: true
        implicitHeight: 1
        color: Theme.divider
    }
}
