#include "payments/doubt/left_payments.h"
#include "bills/left_sends.h"
#include "core/formats/money.h"
#include "core/translation_service.h"
#include "dialogs/dialogs.h"
#include "payments/doubt/payment_search.h"
#include "payments/payments.h"

using namespace Qt::StringLiterals;

static const char *wordsFor(PaymentSearch::Outcome outcome)
{
    if (outcome == PaymentSearch::Booked) return QT_TR_NOOP("leftpaymentbooked");
    return outcome == PaymentSearch::NotBooked ? QT_TR_NOOP("leftpaymentlost")
                                               : QT_TR_NOOP("leftpaymentunclear");
}

static QCoro::Task<void> tellOf(SentPayment sent)
{
    const PaymentSearch search = co_await findSentPayment(sent);
    if (!paymentsInDoubt.holds(sent)) co_return; // it was entered again meanwhile, and is booked
    if (search.outcome == PaymentSearch::NotRead || payments->paymentSaving()) co_return;

    QStringList numbers;
    for (const Bill &bill : search.bills)
        numbers += bill.invoiceId;
    const QString what =
        qsTr("leftpaymentof", {{u"amount"_s, Money::text(sent.sum())},
                               {u"bills"_s, numbers.join(u", ")},
                               {u"party"_s, search.bills.first().partyName},
                               {u"when"_s, sent.note->sentAt().toString(u"dd/MM/yyyy HH:mm")}});
    const QVariant answer = co_await dialogs::childPopup(
        u"ConfirmSheet"_s, {{u"title"_s, qsTr("leftpayment")},
                            {u"message"_s, what + u' ' + qsTr(wordsFor(search.outcome))},
                            {u"iconName"_s, u"receipt_long"_s},
                            {u"confirm"_s, qsTr("ok")},
                            {u"cancel"_s, u""_s}});
    if (!answer.isValid()) co_return; // the session has ended over it
    paymentsInDoubt.settle(sent);
}

void followLeftPayments()
{
    static LeftSends left(paymentsInDoubt, tellOf);
    left.follow();
}
