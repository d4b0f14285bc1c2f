import QtQuick
import QtQuick.Layouts
import Quorvan.Cart
import Quorvan.Components
import Quorvan.Core
import Quorvan.Navigation
import Quorvan.Parties

// Whom a draft is for, and the button that picks another party.
ContactPhotoWidget {
    id: root

    required property BillDraft draft

    name: choice.isWalkIn(draft.selectedParty) ? qsTr("walkinparty") : draft.selectedParty.partyName
    mobile: draft.selectedParty.contactNumber

    PartyChoice {
        id: choice
        onChosen: party => root.draft.setSelectedParty(party)
    }
    MyButton {
        Layout.minimumWidth: 90
        implicitHeight: 30
        radius: height / 2
        text: root.draft.hasParty ? qsTr("changeparty") : qsTr("addparty")
        textsize: Theme.Small
        iconName: "add"
        isiconfirst: true
        focusPolicy: Qt.TabFocus // a click leaves the keyboard where it was
        onClicked: {
            if (root.draft.locked) return
            PanelNavigationProvider.masterCompanion?.keyboardReturned()
            choice.openInPane()
        }
    }
}
