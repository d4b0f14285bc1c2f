#include "parties/form/party_form_state.h"
#include "account/auth_provider.h"
#include "core/pages/this_page.h"
#include "parties/party_list.h"

PartyFormState::PartyFormState(QObject *parent) : QObject(parent), m_gst(authProvider->states(), this)
{
    connect(this, &PartyFormState::changed, this, &PartyFormState::noteUnsaved);
    connect(&m_gst, &GstinAndState::changed, this, &PartyFormState::noteUnsaved);
    connect(&m_userCheck, &UserCheck::found, this, &PartyFormState::takeUser);
    if (StateList *states = authProvider->states(); states->count() == 0 && !states->loading())
        states->Statelistlist();
}

void PartyFormState::begin(const PartyListDatum &party)
{
    m_stored = party;
    m_user = {};
    m_mobile = party.contactNumber;
    name = party.partyName;
    openingBalance = party.openingBalance;
    creditLimit = party.creditLimit;
    billingAddress = party.address;
    pincode = party.pincode;
    m_gst.begin(party.gstNumber, party.state);
    Q_EMIT changed();
    Q_EMIT begun();
}

void PartyFormState::setMobile(const QString &mobile)
{
    if (m_mobile == mobile) return;
    m_mobile = mobile;
    m_user.address.clear();
    m_userCheck.typed(mobile);
    if (mobile.isEmpty() && !nameIsTyped()) name = m_user.name = QString();
    Q_EMIT changed();
}

void PartyFormState::takeUser(const ChatUser &user)
{
    const bool fillsName = !nameIsTyped();
    if (fillsName) name = m_user.name = user.name;
    if (!user.mobileNo.isEmpty()) m_mobile = user.mobileNo;
    m_user.address = user.address;
    Q_EMIT changed();
    if (fillsName && !name.isEmpty()) Q_EMIT nameFilled();
}

PartyListDatum PartyFormState::typed() const
{
    PartyListDatum party = m_stored;
    party.contactNumber = m_mobile;
    party.partyName = name;
    party.openingBalance = openingBalance;
    party.creditLimit = creditLimit;
    party.address = billingAddress;
    party.pincode = pincode;
    party.gstNumber = m_gst.gstin();
    party.state = m_gst.stateId();
    return party;
}

void PartyFormState::noteUnsaved()
{
    PartyListDatum party = typed();
    if (m_stored.state.isEmpty() && !party.gstNumber.isEmpty()) party.state.clear(); // it came by itself
    ThisPage::setUnsaved(this, party != m_stored);
}

QCoro::Task<void> PartyFormState::save()
{
    if (std::exchange(m_isSaving, true)) co_return;
    m_userCheck.cancel();
    const QPointer self = this;
    const QPointer choice = m_choice;
    const bool isNew = m_stored.id == 0;
    const QString accountAddress = m_user.address;

    PartyList::Saved saved = co_await partyList->partysave(typed());
    if (isNew && saved.party && choice) {
        if (saved.party->address.isEmpty()) saved.party->address = accountAddress;
        Q_EMIT choice->chosen(*saved.party);
    }
    if (!self) co_return;
    m_isSaving = false;
    if (!saved.accepted) co_return;
    if (isNew)
        begin({});
    else
        ThisPage::close(this);
}
