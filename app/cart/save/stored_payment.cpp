#include "cart/save/stored_payment.h"
#include "business/common_provider.h"
#include "core/formats/money.h"
#include "core/translation_service.h"

using namespace Qt::StringLiterals;

static double paidOn(const Bill &stored)
{
    // Goods that came back may also have lowered the balance.
    return Money::rounded(
        stored.paidAmount.value_or(stored.totalAmount.value_or(0) - stored.balanceDueAmount.value_or(0)));
}

// What a payment code is to collect has not come yet.
static double paidBy(const BillTerms &terms)
{
    const bool isCollected = terms.isByUpi() && !terms.isPartPayment() && !tillSettings->upiIds()->areNone();
    return isCollected ? 0 : Money::rounded(std::min(terms.receivedAmount, terms.totalAmount));
}

QString otherPaymentOf(const Bill &stored, const BillTerms &terms)
{
    if (stored.billType != BillType::Sale) return {};
    const double paid = paidOn(stored), due = Money::rounded(stored.balanceDueAmount.value_or(0));
    const Bill::Payment payment = stored.payments.value(0);
    const int mode = terms.receivedMode(!tillSettings->upiIds()->areNone());
    const bool isSameMode = paid <= 0 || !payment.paymentModeId || payment.paymentModeId == mode;
    if (paid == paidBy(terms) && isSameMode) return {};

    if (paid <= 0) return qsTr("storedasowed", {{u"number"_s, stored.invoiceId}});
    if (due > 0)
        return qsTr("storedaspartowed", {{u"number"_s, stored.invoiceId}, {u"amount"_s, Money::text(due)}});
    return payment.paymentModeId == PaymentMethodResult::Cash
               ? qsTr("storedaspaidincash", {{u"number"_s, stored.invoiceId}})
               : qsTr("storedaspaidby",
                      {{u"number"_s, stored.invoiceId}, {u"method"_s, payment.paymentMode}});
}

double stillToBook(const Bill &stored, const BillTerms &terms)
{
    return stored.billType == BillType::Sale ? std::max(0.0, Money::rounded(paidBy(terms) - paidOn(stored)))
                                             : 0;
}
