#include "parties/walk_in/walk_in_state.h"
#include "dialogs/dialogs.h"
#include "parties/party_list.h"
#include <QPointer>

using namespace Qt::StringLiterals;

WalkInState::WalkInState(QObject *parent) : QObject(parent)
{
    // On a slow network the number is there before the list. A name that is being typed stays.
    connect(partyList.operator->(), &ListLoader::stateChanged, this, [this] {
        if (!mobile().isEmpty() && !nameLocked() && name().isEmpty()) match();
    });
}

QCoro::Task<std::optional<PartyListDatum>> WalkInState::ask(PartyListDatum walkIn, QString credit)
{
    const QPointer self = this;
    m_credit = credit;
    partyList->getparty_list();
    const QVariant isNamed = co_await Util::showAdaptiveSheet(u"CashPartyBottomSheet"_s,
                                                              {{u"customer"_s, QVariant::fromValue(this)}});
    if (!self || !isNamed.isValid()) co_return std::nullopt;
    if (!isNamed.toBool()) co_return walkIn;

    walkIn.id = m_entry.matchedPartyId;
    if (const QString typed = name().trimmed(); !typed.isEmpty()) walkIn.partyName = typed;
    if (const QString typed = mobile().trimmed(); !typed.isEmpty()) walkIn.contactNumber = typed;
    co_return walkIn;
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
