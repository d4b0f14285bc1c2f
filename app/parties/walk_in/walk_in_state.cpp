#include "parties/walk_in/walk_in_state.h"
#include "core/pages/this_page.h"
#include "dialogs/dialogs.h"
#include "parties/party_list.h"

using namespace Qt::StringLiterals;

QCoro::Task<PartyListDatum> askWalkInDetails(PartyListDatum walkIn, QObject *asker)
{
    const QVariantMap properties{{u"asker"_s, QVariant::fromValue(asker)}};
    const QVariant answer = co_await Util::showAdaptiveSheet(u"CashPartyBottomSheet"_s, properties);
    const auto named = answer.value<PartyListDatum>();
    if (!named.partyName.isEmpty()) walkIn.partyName = named.partyName;
    if (!named.contactNumber.isEmpty()) walkIn.contactNumber = named.contactNumber;
    walkIn.id = named.id;
    co_return walkIn;
}

WalkInState::WalkInState(QObject *parent) : QObject(parent)
{
    // On a slow network the number is there before the list. A name that is being typed stays.
    connect(partyList.operator->(), &ListLoader::stateChanged, this, [this] {
        if (!nameLocked() && name().isEmpty()) match();
    });
    partyList->getparty_list();
}

void WalkInState::setMobile(const QString &mobile)
{
    if (m_entry.mobile == mobile) return;
    m_entry.mobile = mobile;
    match();
}

void WalkInState::setName(const QString &name)
{
    m_entry.name = name;
    Q_EMIT changed();
}

void WalkInState::choose(int row)
{
    const PartyListDatum party = partyList->rows().value(row); // not the first one with its number
    if (party.contactNumber.isEmpty()) return setMobile({});
    applyMatch(party);
}

void WalkInState::match()
{
    const QList<PartyListDatum> &parties = partyList->rows();
    const auto party = std::ranges::find(parties, mobile(), &PartyListDatum::contactNumber);
    if (!mobile().isEmpty() && party != parties.end()) return applyMatch(*party);
    m_entry.matchedPartyId = 0;
    Q_EMIT changed();
}

void WalkInState::applyMatch(const PartyListDatum &party)
{
    m_entry = {party.contactNumber, party.partyName, party.id};
    Q_EMIT changed();
}

void WalkInState::save()
{
    PartyListDatum named;
    named.id = m_entry.matchedPartyId;
    named.partyName = name().trimmed();
    named.contactNumber = mobile().trimmed();
    ThisPage::close(this, QVariant::fromValue(named));
}
