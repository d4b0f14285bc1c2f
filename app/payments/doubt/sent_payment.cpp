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

bool SentPayment::isLike(const SentPayment &other) const
{
    return std::ranges::is_permutation(shares, other.shares, [](const auto &one, const auto &another) {
        return one.billId == another.billId && Money::text(one.amount) == Money::text(another.amount);
    });
}

bool SentPayment::isNamedLike(const SentPayment &other) const
{
    if (paymentMode != other.paymentMode || utr != other.utr) return false;
    if (!utr.isEmpty()) return true;
    return !remark.isEmpty() && remark == other.remark && paymentDate == other.paymentDate; // or a new one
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
