#include "parties/party_list.h"
#include "core/clock.h"
#include "core/next_signal.h"
#include "core/translation_service.h"
#include "dialogs/dialogs.h"
#include "dialogs/messages.h"
#include "parties/due_party_list.h"

using namespace Qt::StringLiterals;

static ListSource partiesOf(int business)
{
    return {.label = u"party_list Api"_s,
            .path = u"bussiness/party/list"_s,
            .parameters = {{u"business_id"_s, business}},
            .asForm = true,
            .flag = "success"};
}

PartyList::PartyList() : BusinessList(partiesOf, WhenAsked)
{
    connect(this, &ListLoader::stateChanged, this, [this] {
        if (loading()) m_askedAt = Clock::now();
    });
}

// Another till may have added one, and who isn't found here is entered a second time. A long list is not
// asked for again with each bill.
void PartyList::freshen()
{
    const qint64 mayBeOld = count() / 1000 * 10'000;
    if (!wasLoaded()) return loadOnce();
    if (!loading() && (lastFailed() || Clock::now() - m_askedAt >= mayBeOld)) refreshQuietly();
}

QCoro::Task<void> PartyList::freshened()
{
    freshen();
    while (loading())
        co_await nextSignal(this, &ListLoader::stateChanged);
}

static FormData formOf(const PartyListDatum &party)
{
    return {{u"party_name"_s, party.partyName},
            {u"bussiness_id"_s, party.bussinessId},
            {u"contact_number"_s, party.contactNumber},
            {u"id"_s, party.id ? QString::number(party.id) : QString()},
            {u"state"_s, party.state},
            {u"credit_limit"_s, party.creditLimit},
            {u"pincode"_s, party.pincode},
            {u"opening_balance"_s, party.openingBalance},
            {u"address"_s, party.address},
            {u"gst_number"_s, party.gstNumber}};
}

QCoro::Task<PartyList::Saved> PartyList::partysave(PartyListDatum party)
{
    party.bussinessId = selectedBusiness();
    party.gstNumber = party.gstNumber.trimmed().toUpper(); // as it is checked
    const Loading loading = dialogs::showLoading();
    const Reply reply = co_await Api::formdatarequest(u"partysave Api"_s, HttpMethod::post,
                                                      u"bussiness/party/save"_s, formOf(party));
    if (!reply.succeeded("success")) {
        utils::showToast(reply.failure());
        if (reply.outcome() == Reply::Uncertain) load(); // to see whether it has arrived
        co_return {.isUncertain = reply.outcome() == Reply::Uncertain};
    }

    Util::showSnackBar(qsTr("partysaved"));
    if (party.bussinessId != selectedBusiness()) co_return {.accepted = true};
    if (party.id) Q_EMIT edited(party);
    reading::read(reply.content()[u"data"][u"id"], party.id);
    // Should the reload be slow or fail, a second edit must not begin with the old values.
    if (party.id && wasLoaded()) model()->mergeRows({party});
    load();
    duePartyList->refresh(); // has its name and number, too
    co_return {.accepted = true, .party = party.id ? std::optional(party) : std::nullopt};
}
