#include "parties/picker/party_picker_state.h"
#include "business/add_busines_provider.h"
#include "core/clock.h"
#include "core/pages/this_page.h"
#include "parties/due_party_list.h"
#include "parties/party_list.h"
#include "parties/party_pages.h"

using namespace Qt::StringLiterals;

static DuePartyListDatum asDueParty(const PartyListDatum &party)
{
    DuePartyListDatum due;
    due.id = party.id;
    due.partyName = party.partyName;
    due.contactNumber = party.contactNumber;
    due.city = party.city;
    due.bussinessId = party.id ? party.bussinessId : business->selectedBusiness().businessId;
    return due;
}

// Another till may have added one, and who isn't found here is entered a second time. A long list is not
// asked for again with each bill.
static void freshenParties()
{
    static qint64 askedAt = 0;
    const qint64 mayBeOld = partyList->count() / 1000 * 10'000;
    if (!partyList->wasLoaded()) return partyList->loadOnce();
    if (Clock::now() - askedAt < mayBeOld) return;
    askedAt = Clock::now();
    partyList->refreshQuietly();
}

PartyPickerState::PartyPickerState(QObject *parent) : QObject(parent)
{
    m_found.searchIn(partyList->searchTexts());
    freshenParties();
}

PartyListDatum PartyPickerState::partyAt(int row) const
{
    return partyList->rows().value(m_found.sourceRow(row));
}

void PartyPickerState::takeWalkIn()
{
    takeParty(PartyListDatum::walkIn());
}

void PartyPickerState::takeParty(const PartyListDatum &party)
{
    if (selectMode)
        ThisPage::close(this, QVariant::fromValue(party));
    else if (!showContactsTab)
        PartyPages::openLedger(asDueParty(party));
}
