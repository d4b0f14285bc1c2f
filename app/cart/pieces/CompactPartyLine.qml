import QtQuick
import QtQuick.Layouts
import Quorvan.Cart
import Quorvan.Components
import Quorvan.Core
import Quorvan.Parties

// A draft's party without a badge, and the button that picks another one over the whole window.
RowLayout {
    id: root

    required property BillDraft draft
    required property string noPartyText

    height: 56
    spacing: Theme.Near

    PartyChoice {
        id: choice
        onChosen: party => root.draft.setSelectedParty(party)
    }
    ColumnLayout {
        spacing: 0

        Regular {
            Layout.fillWidth: true
            text: choice.isWalkIn(root.draft.selectedParty) ? qsTr("walkinparty")
                : root.draft.selectedParty.partyName || root.noPartyText
            size: 15
            fontWeight: 600
            start: true
            lines: 1
        }
        Regular {
            visible: root.draft.selectedParty.contactNumber !== ""
            text: "+91 " + root.draft.selectedParty.contactNumber
            size: Theme.Small
            color: Theme.muted
        }
    }
    MyButton {
        Layout.minimumWidth: 90
        implicitHeight: 30
        radius: height / 2
        text: qsTr("changeparty")
        textsize: Theme.Small
        onClicked: if (!root.draft.locked) choice.gotoPartyListScreen()
    }
}
