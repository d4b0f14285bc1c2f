import QtQuick
import QtQuick.Layouts
import Quorvan.Cart
import Quorvan.Components
import Quorvan.Core
import Quorvan.Navigation

// Whom a draft is for, and the button that picks another party.
ContactPhotoWidget {
    id: root

    required property BillDraft draft

    function pick() {
        const answer = Responsive.isMobile
            ? AppRoutes.gotoPartyListScreen()
            : PanelNavigationProvider.push("PartyListScreen", {selectMode: true, showBackButton: true, showContactsTab: true})
        answer.then(party => { if (party) root?.draft.setSelectedParty(party) })
    }

    name: draft.selectedParty.partyName
    mobile: draft.selectedParty.contactNumber

    MyButton {
        Layout.minimumWidth: 90
        implicitHeight: 30
        radius: height / 2
        text: root.draft.hasParty ? qsTr("changeparty") : qsTr("addnewparty")
        textsize: Theme.Small
        iconName: "add"
        isiconfirst: true
        onClicked: root.pick()
    }
}
