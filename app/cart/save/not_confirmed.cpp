#include "cart/save/not_confirmed.h"
#include "bills/bill_list.h"
#include "business/add_busines_provider.h"
#include "core/at_most.h"
#include "core/formats/money.h"
#include "core/translation_service.h"
#include "dialogs/dialogs.h"
#include "server/session.h"

using namespace Qt::StringLiterals;
using namespace std::chrono_literals;

// What costs nothing is sent without a total, and may come back without one.
static bool mayBe(const SentBill &sent, const InvoiceBill &bill)
{
    return sent.isLike({.businessId = sent.businessId,
                        .type = bill.billType,
                        .partyId = bill.partyId,
                        .mobile = bill.contactNumber,
                        .totalAmount = bill.totalAmount.value_or(0)});
}

static QCoro::Task<QVariant> lookFor(SentBill sent)
{
    const auto newer = co_await billsAfter(*sent.newestEarlier, sent.businessId);
    if (!newer) co_return QVariant();
    // The newest first: of several it is the last.
    const auto found = std::find_if(newer->crbegin(), newer->crend(), std::bind_front(mayBe, sent));
    co_return found == newer->crend() ? QVariant() : QVariant::fromValue(*found);
}

QCoro::Task<std::optional<InvoiceBill>> findSentBill(SentBill sent)
{
    if (business->id() != sent.businessId) co_return std::nullopt;
    const Answer listed = atMost(5s, billList->load()); // where the cashier may look for it, too
    // He has waited out one silence already.
    const QVariant found = sent.newestEarlier ? co_await atMost(5s, lookFor(sent)) : QVariant();
    co_await listed;
    if (business->id() != sent.businessId || !found.isValid()) co_return std::nullopt;
    co_return found.value<InvoiceBill>();
}

QString notConfirmedMessage(const SentBill &sent, const std::optional<InvoiceBill> &found)
{
    const QString total = Money::text(sent.totalAmount);
    return found ? qsTr("billnotconfirmedfound", {{u"number"_s, found->invoiceId}, {u"total"_s, total}})
                 : qsTr("billnotconfirmed", {{u"total"_s, total}});
}

QCoro::Task<DoubtVerdict> askWhetherToSaveAgain(SentBill sent, bool isChanged)
{
    const int session = Session::number();
    const Loading loading = dialogs::showLoading();
    const std::optional<InvoiceBill> found = co_await findSentBill(sent); // it may have turned up since
    loading.close();
    if (session != Session::number()) co_return {};

    const bool mayBeOpened = found && !isChanged;
    const QString open = mayBeOpened ? qsTr("openbillnumber", {{u"number"_s, found->invoiceId}}) : QString();
    const QVariant answer =
        co_await dialogs::childPopup(u"ConfirmSheet"_s, {{u"title"_s, qsTr("saveagainquestion")},
                                                         {u"message"_s, notConfirmedMessage(sent, found)},
                                                         {u"iconName"_s, u"warning"_s},
                                                         {u"confirm"_s, qsTr("saveagain")},
                                                         {u"alternative"_s, open},
                                                         {u"suggestsCancel"_s, true}});
    if (mayBeOpened && answer == open) co_return {.stored = found};
    co_return {.savesAgain = answer.toBool()};
}
