#include "business/business_change.h"
#include "business/add_busines_provider.h"
#include "dialogs/dialogs.h"
#include "dialogs/messages.h"
#include "server/session.h"

using namespace Qt::StringLiterals;

static bool isUnreadable(const Reply &reply)
{
    return reply.outcome() == Reply::Answered && reply.content().isArray();
}

static ChangeOutcome outcomeOf(const Reply &reply)
{
    if (reply.succeeded("success")) return {ChangeOutcome::Done, reply.body().value(u"data").toObject()};
    if (reply.outcome() == Reply::Uncertain || isUnreadable(reply)) return {ChangeOutcome::Unconfirmed};
    return {.isRefusal = reply.value<bool>("success") == false};
}

static QString wordsFor(const Reply &reply, const ChangeOutcome &outcome, const BusinessChange &change)
{
    if (outcome.kind == ChangeOutcome::NotDone) return reply.failure(change.failure);
    const QString words = reply.failure(); // none: the user has been told
    return words.isEmpty() || change.unconfirmed.isEmpty() ? words : change.unconfirmed;
}

static QCoro::Task<Reply> send(const BusinessChange &change)
{
    if (change.isForm)
        return Api::formdatarequest(change.label, change.method, change.path, FormData(change.body));
    return Api::request(change.label, change.method, change.path, change.body);
}

QCoro::Task<ChangeOutcome> changeBusiness(BusinessChange change)
{
    const int changed = business->id();
    if (!changed) co_return ChangeOutcome();

    change.body.insert(u"business_id"_s, changed);
    const Loading loading = change.blocks ? dialogs::showLoading() : Loading();
    const int session = Session::number();
    const Reply reply = co_await send(change);
    ChangeOutcome outcome = outcomeOf(reply);
    if (outcome.kind == ChangeOutcome::Unconfirmed && change.lostAnswer)
        if (const QVariant said = co_await change.lostAnswer(); said.isValid())
            outcome = {ChangeOutcome::Done, said.toJsonObject()};
    loading.close();
    if (reply.outcome() == Reply::Dropped || session != Session::number()) co_return ChangeOutcome();

    if (!outcome.isDone()) utils::showWarning(wordsFor(reply, outcome, change));
    if (outcome.isDone() && !change.success.isEmpty()) Util::showSnackBar(change.success);
    if (change.announce && outcome.kind != ChangeOutcome::NotDone) change.announce(changed, outcome);
    if (business->id() == changed) {
        if (change.apply && outcome.isDone()) change.apply(outcome.data);
        if (change.reload) change.reload();
    }
    co_return outcome;
}
