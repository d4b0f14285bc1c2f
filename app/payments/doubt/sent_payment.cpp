#include "payments/doubt/sent_payment.h"
#include "core/formats/money.h"

namespace {
struct NotedShare : Record<NotedShare>, NewPayment::Share {
    void fields(Fields &json)
    {
        json.required("bill_id", billId);
        json.required("amount", amount);
        json.required("balance_before", balanceBefore);
    }
};
} // namespace

SentPayment SentPayment::of(const NewPayment &payment, int businessId)
{
    return {.businessId = businessId,
            .paymentMode = payment.paymentMode,
            .paymentDate = QDate::fromString(QString(payment.paymentDate).replace(u'/', u'-'), Qt::ISODate),
            .utr = payment.utr,
            .remark = payment.note,
            .shares = payment.shares};
}

SentPayment::Likeness SentPayment::likenessTo(const SentPayment &earlier) const
{
    using Share = NewPayment::Share;
    const auto isAlike = [](const Share &one, const Share &another) {
        return one.billId == another.billId && Money::text(one.amount) == Money::text(another.amount);
    };
    if (!std::ranges::is_permutation(shares, earlier.shares, isAlike)) return Other;
    if (paymentMode != earlier.paymentMode || utr != earlier.utr) return Alike;
    const bool isNamed = !utr.isEmpty() || (!remark.isEmpty() && remark == earlier.remark &&
                                            paymentDate == earlier.paymentDate);
    // Whoever has seen new balances may mean a second one, unless they leave no room for it.
    const bool isSeenAnew = !std::ranges::is_permutation(shares, earlier.shares);
    return isNamed || !isSeenAnew || !hasRoom() ? Same : Alike;
}

bool SentPayment::hasRoom() const
{
    return std::ranges::none_of(shares, [](const NewPayment::Share &share) {
        return Money::rounded(share.amount - share.balanceBefore) > 0;
    });
}

double SentPayment::sum() const
{
    double sum = 0;
    for (const NewPayment::Share &share : shares)
        sum += share.amount;
    return sum;
}

void SentPayment::fields(Fields &json)
{
    QList<NotedShare> noted;
    for (const NewPayment::Share &share : std::as_const(shares))
        noted.append({{}, share});
    json.required("business_id", businessId);
    json("payment_mode", paymentMode);
    json("payment_date", paymentDate);
    json("utr", utr);
    json("remark", remark);
    json.required("payments", noted);
    shares = {noted.begin(), noted.end()};
}
