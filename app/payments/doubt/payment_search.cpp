#include "payments/doubt/payment_search.h"
#include "bills/get_bill.h"
#include "core/formats/money.h"

static bool isSame(double amount, double other)
{
    return Money::text(amount) == Money::text(other);
}

static bool isSame(const QString &typed, const QString &stored)
{
    return typed.simplified() == stored.simplified();
}

// What has been paid on a bill since this was its balance. Nothing: its payments don't account for it.
static std::optional<QList<Bill::Payment>> paidSince(double balanceBefore, double balance, const Bill &bill)
{
    QList<Bill::Payment> payments = bill.payments;
    std::ranges::sort(payments, std::greater(), &Bill::Payment::id); // the newest first
    if (std::ranges::adjacent_find(payments, {}, &Bill::Payment::id) != payments.end()) return std::nullopt;
    qsizetype count = 0;
    for (; !isSame(balance, balanceBefore); ++count) {
        if (count == payments.size()) return std::nullopt;
        balance += payments[count].amount;
    }
    return payments.first(count);
}

// Another till may have booked money on the same bill since, be it the same amount.
static PaymentSearch::Outcome outcomeOn(const Bill &bill, const NewPayment::Share &share,
                                        const SentPayment &sent)
{
    if (!bill.balanceDueAmount) return PaymentSearch::Unclear;
    const double balance = std::abs(*bill.balanceDueAmount);
    const bool isAllSince = isSame(share.balanceBefore - balance, share.amount);
    const auto since = paidSince(share.balanceBefore, balance, bill);
    if (!since && !isAllSince) return PaymentSearch::Unclear;

    QList<Bill::Payment> like = since.value_or(bill.payments);
    like.removeIf([&](const Bill::Payment &payment) { return !isSame(payment.amount, share.amount); });
    if (like.isEmpty()) return since ? PaymentSearch::NotBooked : PaymentSearch::Unclear;
    const bool isThere = std::ranges::any_of(like, [&](const Bill::Payment &payment) {
        const bool isOfThatDay = !payment.paymentDate.isValid() || payment.paymentDate == sent.paymentDate;
        return payment.paymentModeId == sent.paymentMode && isSame(sent.utr, payment.utr) &&
               isSame(sent.remark, payment.remark) && isOfThatDay;
    });
    if (!isThere) return PaymentSearch::Unclear;
    return isSame(sent.utr + sent.remark, {}) ? PaymentSearch::LooksBooked : PaymentSearch::Booked;
}

QCoro::Task<PaymentSearch> findSentPayment(SentPayment sent)
{
    PaymentSearch search;
    QList<PaymentSearch::Outcome> outcomes;
    for (const NewPayment::Share &share : sent.shares) {
        const std::optional<Bill> bill = (co_await fetchBill(share.billId)).bill;
        if (!bill) co_return PaymentSearch();
        search.bills.append(*bill);
        outcomes.append(outcomeOn(*bill, share, sent));
        const double balance = std::abs(bill->balanceDueAmount.value_or(share.amount));
        search.isTooMuch |= Money::rounded(share.amount - balance) > 0;
    }
    const bool doAgree = outcomes.count(outcomes.value(0)) == outcomes.size();
    search.outcome = doAgree ? outcomes.value(0) : PaymentSearch::Unclear;
    co_return search;
}
