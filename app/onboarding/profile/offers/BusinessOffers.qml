import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core
import Quorvan.Navigation
import Quorvan.Onboarding

// What an offer looks like, and the way to write one.
ProfilePage {
    Picture { Layout.fillWidth: true; Layout.preferredHeight: 100; image: "assets/images/offers.svg"; cover: false; fallbackIcon: "" }
    Semibold { text: qsTr("addoffer"); size: Theme.Title }
    Regular { Layout.fillWidth: true; text: qsTr("offersintro"); size: Theme.Small; color: Theme.muted; start: true }
    Rectangle {
        Layout.fillWidth: true
        implicitHeight: sample.height + 2 * sample.y
        radius: Theme.Close
        color: "transparent"
        border.color: Theme.accent

        Column {
            id: sample
            x: Theme.Near
            y: Theme.Near
            width: parent.width - 2 * x
            spacing: Theme.Tight

            Semibold { width: parent.width; text: qsTr("sampleoffer"); size: Theme.Title; start: true }
            Regular { width: parent.width; text: qsTr("sampleofferdetail"); start: true }
            Regular { width: parent.width; text: qsTr("sampleofferend"); size: Theme.Tiny; color: Theme.muted; start: true }
        }
    }
    MyButton {
        Layout.fillWidth: true
        radius: height / 2
        text: qsTr("addoffer")
        onClicked: RootNavigator.push("BusinessAddoffer")
    }
    EnterCard { Layout.fillWidth: true; Layout.topMargin: Theme.Close }
}
