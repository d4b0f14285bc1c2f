#pragma once
#include "parties/party_list_datum.h"
#include <QCoroTask>

// An editor's way to the party picker and its form. What is chosen or newly added there is the bill's party.
//
//     PartyChoice { id: choice; onChosen: party => draft.setSelectedParty(party) }
class PartyChoice : public QObject {
    Q_OBJECT
    QML_ELEMENT
public:
    using QObject::QObject;

    Q_INVOKABLE void gotoPartyListScreen() { pick(false); } // over the whole window
    Q_INVOKABLE void openInPane() { pick(true); }           // where the window has panes

    // Without a name of his own. The server gets that name in English, the screen translates it.
    Q_INVOKABLE static bool isWalkIn(const PartyListDatum &party)
    {
        return party.id == 0 && party.partyName == PartyListDatum::walkIn().partyName;
    }

Q_SIGNALS:
    void chosen(const PartyListDatum &party);

private:
    QCoro::Task<void> pick(bool inPane);
};
