pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core
import Quorvan.Onboarding

// The awards of the business, a card for each.
ProfilePage {
    BusinessAwardRecognitionState { id: awardsState }

    Semibold { text: qsTr("awardsheading"); size: Theme.Title }
    Regular { Layout.fillWidth: true; text: qsTr("awardsintro"); size: Theme.Small; color: Theme.muted; start: true }
    Repeater {
        id: cards
        model: awardsState.awards

        AwardCard {
            Layout.topMargin: Theme.Near
            recognition: awardsState
            onRemoved: {
                another.forceActiveFocus()
                awardsState.removeAward(key)
            }
        }
    }
    AddAnother {
        id: another
        fontWeight: Font.Bold
        text: qsTr("addaward")
        onClicked: {
            awardsState.addNewAward()
            const card = cards.itemAt(cards.count - 1) as AwardCard
            card.begin()
        }
    }
    MyButton {
        Layout.fillWidth: true
        Layout.topMargin: Theme.Apart
        radius: height / 2
        enabled: !awardsState.picker.busy // or the photo would be missing
        text: qsTr("save")
        onClicked: awardsState.save()
    }
}
