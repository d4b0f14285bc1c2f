/*
 * Holds what is typed about a party beside its stored values and saves the difference. Input
 * passes through `type`, the GSTIN helper or the account check, each ending in `changed`, which
 * also updates the page's unsaved mark. `save` takes one of two paths by the stored id: 0 goes to
 * the helper for new parties, others to `saveEdit`. Both can outlast the form, hence the guarded
 * pointers.
 */
#include "parties/form/party_form_state.h"
#include "account/auth_provider.h"
#include "core/at_most.h"
#include "core/pages/this_page.h"
#include "dialogs/dialogs.h"
#include "dialogs/messages.h"
#include "parties/form/shared_number.h"
#include "parties/party_list.h"

using namespace std::chrono_literals;

// `m_gst` keeps a reference to `m_typed`, so `m_typed` must stay declared before it.
PartyFormState::PartyFormState(QObject *parent)
    : QObject(parent),
      m_gst(authProvider->states(), m_typed, this)
{
    connect(this, &PartyFormState::changed, this, &PartyFormState::noteUnsaved);
    connect(&m_gst, &GstinAndState::changed, this, &PartyFormState::changed);
    connect(&m_userCheck, &UserCheck::found, this, &PartyFormState::takeUser);
    if (StateList *states = authProvider->states(); states->count() == 0 && !states->loading())
        states->Statelistlist();
}

void PartyFormState::begin(const PartyListDatum &party)
{
    // Set before `m_gst.begin()`, which reads the party through its reference and may fill in a
    // state at once.
    m_stored = m_typed = party;
    m_sent.clear();
    m_user = {};
    m_gst.begin();
    Q_EMIT begun();
}

void PartyFormState::type(const PartyListDatum &party)
{
    if (party == m_typed) return;
    const bool isAnotherNumber = party.contactNumber != m_typed.contactNumber;
    m_typed = party;
    // Done before the signal, so that listeners see the number together with what it changed in
    // the name.
    if (isAnotherNumber) followNumber();
    Q_EMIT changed();
}

void PartyFormState::followNumber()
{
    // The address came with the former number's account. An emptied number also takes away a name
    // that the check had filled in, but not one typed by hand.
    m_user.address.clear();
    m_userCheck.typed(m_typed.contactNumber);
    if (m_typed.contactNumber.isEmpty() && !nameIsTyped()) m_typed.partyName = m_user.name = QString();
}

void PartyFormState::takeUser(const ChatUser &user)
{
    // Must be decided before the name is overwritten, because `nameIsTyped` compares it with the
    // last one filled in.
    const bool fillsName = !nameIsTyped();
    if (fillsName) m_typed.partyName = m_user.name = user.name;
    if (!user.mobileNo.isEmpty()) m_typed.contactNumber = user.mobileNo;
    m_user.address = user.address;
    Q_EMIT changed();
    if (fillsName && !m_typed.partyName.isEmpty()) Q_EMIT nameFilled();
}

void PartyFormState::noteUnsaved()
{
    PartyListDatum party = m_typed;
    // Without this, merely opening a stored party that has a GSTIN but no state would mark the
    // page as unsaved.
    if (m_stored.state.isEmpty() && !party.gstNumber.isEmpty()) party.state.clear(); // it came by itself
    ThisPage::setUnsaved(this, party != m_stored);
}

QCoro::Task<PartyList::Saved> PartyFormState::saveEdit()
{
    const QPointer self = this;
    std::optional<Loading> loading = dialogs::showLoading();
    const QVariant isRead = co_await atMost(5s, partyList->load()); // a slow line holds up nobody for long
    // Only a valid false stops the edit; with an invalid value it goes on with the rows at hand.
    const bool hasFailed = isRead.isValid() && !isRead.toBool();
    if (hasFailed) utils::showToast(partyList->failure());
    if (!self || hasFailed) co_return {};

    // Compared bare, so rewriting "98220 12345" as "9822012345" raises no question.
    if (bareNumber(m_typed.contactNumber) != bareNumber(m_stored.contactNumber)) {
        loading.reset(); // it would cover the question
        if (!co_await mayShareNumber(m_typed.contactNumber, this, m_stored.id) || ThisPage::isClosed(self))
            co_return {};
    }

    const PartyListDatum *present = partyList->find(m_stored.id);
    // Builds on the row just loaded, which may hold changes from another till, and falls back to
    // the stored values if the party is not listed.
    const PartyListDatum party = m_typed.onTopOf(present ? *present : m_stored, m_sent + QList{m_stored});
    // Noted before the answer: even a save that seems to fail may have been stored, and the next
    // edit has to reckon with it.
    m_sent += m_typed;
    co_return co_await partyList->partysave(party);
}

QCoro::Task<void> PartyFormState::save()
{
    // A second call during a running save ends here; the flag falls again below, once the result
    // is in.
    if (std::exchange(m_isSaving, true)) co_return;
    // An account found late must not alter the fields while they are being saved.
    m_userCheck.cancel();
    const QPointer self = this;
    const QPointer choice = m_choice;
    const bool isNew = m_stored.id == 0;
    // Copied now, since the form and its `m_user` may be gone after the wait.
    const QString accountAddress = m_user.address;

    PartyList::Saved saved = co_await (isNew ? m_newPartySave.save(m_typed) : saveEdit());
    // Comes before the test of `self`: the choice gets its party even if the form has closed. The
    // account's address fills a gap in this copy only and is not sent to the server.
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
