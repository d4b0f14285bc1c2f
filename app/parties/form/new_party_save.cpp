/*
 * Guards a new party against being stored twice when a save gets no answer. `save` first brings
 * the list up to date, then either sends the party or, if the unanswered try turns out to have
 * arrived, edits that one instead. The try and the party found for it are kept between calls until
 * a save is accepted. The form may go away during any wait, so members are touched afterwards only
 * once it is known to be there.
 */
#include "parties/form/new_party_save.h"
#include "business/add_busines_provider.h"
#include "core/at_most.h"
#include "core/pages/this_page.h"
#include "core/translation_service.h"
#include "dialogs/dialogs.h"
#include "dialogs/messages.h"
#include "parties/form/shared_number.h"

using namespace std::chrono_literals;

// Nothing differs from an empty set: after an empty list everybody is new, but without a list
// nobody can be called new.
static std::optional<QSet<int>> knownParties()
{
    if (!partyList->wasLoaded()) return std::nullopt;
    QSet<int> ids;
    for (const PartyListDatum &party : partyList->rows())
        ids.insert(party.id);
    return ids;
}

// Who can't be told from those before is not taken for him: the question about his number names him then.
std::optional<PartyListDatum> NewPartySave::arrivedBy(const Try &earlier)
{
    // All three must hold: an id that was not there before, the same name apart from extra spaces,
    // and the same bare number.
    const auto isHe = [&](const PartyListDatum &party) {
        return earlier.known && !earlier.known->contains(party.id) &&
               party.partyName.simplified() == earlier.sent.partyName.simplified() &&
               bareNumber(party.contactNumber) == bareNumber(earlier.sent.contactNumber);
    };
    const QList<PartyListDatum> &parties = partyList->rows();
    const auto party = std::ranges::find_if(parties, isHe);
    return party == parties.end() ? std::nullopt : std::optional(*party);
}

// Sends only what has been typed since: the server may have written the rest in its own way.
QCoro::Task<PartyList::Saved> NewPartySave::complete(PartyListDatum arrived, PartyListDatum sent,
                                                     PartyListDatum typed)
{
    const PartyListDatum party = typed.onTopOf(arrived, {sent});
    // Nothing was typed since the try, so nothing is sent; the result still counts as accepted and
    // the form goes on as after a save.
    if (party != arrived) co_return co_await partyList->partysave(party);

    Util::showSnackBar(qsTr("partyhasarrived", {{"name", party.partyName}}));
    co_return {.accepted = true, .party = party};
}

// False: whether he has arrived can't be told.
QCoro::Task<bool> NewPartySave::readParties()
{
    const QPointer self = this;
    const Loading loading = dialogs::showLoading();
    // Here the list only serves the question about the number, so running out of time still
    // returns true.
    if (!m_unanswered) { // a slow line holds up nobody for long
        co_await atMost(5s, partyList->freshened());
        co_return true;
    }
    // No time limit here: going on without the list could store the party a second time. If it is
    // read and he isn't in it, `m_arrived` stays empty and he is sent again.
    const bool isRead = co_await partyList->load();
    if (self && isRead) m_arrived = arrivedBy(*m_unanswered);
    co_return isRead;
}

QCoro::Task<PartyList::Saved> NewPartySave::save(PartyListDatum typed)
{
    const QPointer self = this;
    const int shop = business->id();
    // Checked after a wait and before members are used: the user may have switched business or
    // closed the form meanwhile.
    const auto isWanted = [=] { return business->id() == shop && !ThisPage::isClosed(self); };

    const bool isKnown = m_arrived || co_await readParties();
    if (!isWanted()) co_return {};
    if (!isKnown) {
        // `readParties` returns false only when there is an unanswered try, so `m_unanswered`
        // holds a value here.
        utils::showWarning(qsTr("partyindoubt", {{"name", m_unanswered->sent.partyName}}));
        co_return {};
    }

    PartyList::Saved saved;
    if (m_arrived) {
        saved = co_await complete(*m_arrived, m_unanswered->sent, typed);
    } else {
        if (!co_await mayShareNumber(typed.contactNumber, this) || !isWanted()) co_return {};
        // The ids must be taken before sending, as `partysave` itself loads the list again and the
        // new party would then count as known.
        const Try sent{typed, knownParties()};
        saved = co_await partyList->partysave(typed);
        if (self && saved.isUncertain) m_unanswered = sent;
    }
    // A refused save keeps both, so the next one continues with the same party.
    if (self && saved.accepted) {
        m_unanswered.reset();
        m_arrived.reset();
    }
    co_return saved;
}
