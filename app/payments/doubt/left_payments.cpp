#include "payments/doubt/left_payments.h"
#include "bills/left_sends.h"
#include "business/add_busines_provider.h"
#include "business/walk_in_name.h"
#include "core/formats/money.h"
#include "core/translation_service.h"
#include "payments/doubt/payment_search.h"
#include "payments/payments.h"

using namespace Qt::StringLiterals;

static const char *wordsFor(PaymentSearch::Outcome outcome)
{
    if (outcome == PaymentSearch::Booked) return QT_TR_NOOP("leftpaymentbooked");
    if (outcome == PaymentSearch::LooksBooked) return QT_TR_NOOP("leftpaymentalike");
    return outcome == PaymentSearch::NotBooked ? QT_TR_NOOP("leftpaymentlost")
                                               : QT_TR_NOOP("leftpaymentunclear");
}

// A power cut may have left the notes of both tries.
static bool wasSentAgain(const SentPayment &sent)
{
    const QList<SentPayment> like = paymentsInDoubt.like(sent);
    return std::any_of(like.begin() + like.indexOf(sent) + 1, like.end(),
                       [&](const SentPayment &later) { return later.likenessTo(sent) == SentPayment::Same; });
}

static QCoro::Task<std::optional<LeftNews>> lookUp(SentPayment sent)
{
    if (wasSentAgain(sent)) {
        paymentsInDoubt.settle(sent); // the later one tells of it
        co_return std::nullopt;
    }
    // Entered again meanwhile, it is booked, or asked about there.
    const auto isWanted = [sent] {
        return paymentsInDoubt.holds(sent) && business->id() == sent.businessId && !payments->paymentSaving();
    };
    const PaymentSearch search = co_await findSentPayment(sent);
    if (!isWanted() || search.outcome == PaymentSearch::NotRead) co_return std::nullopt;

    QStringList numbers;
    for (const Bill &bill : search.bills)
        numbers += bill.invoiceId;
    const QString what = qsTr("leftpaymentof", {{u"amount"_s, Money::text(sent.sum())},
                                                {u"bills"_s, numbers.join(u", ")},
                                                {u"party"_s, shownPartyName(search.bills.first().partyName)},
                                                {u"when"_s, sent.note->shownTime()}});
    co_return LeftNews{{.title = what, .message = qsTr(wordsFor(search.outcome))}};
}

void followLeftPayments()
{
    static LeftSends left(paymentsInDoubt, lookUp);
    left.follow();
}
