#include "cart/save/bills_in_doubt.h"

static QList<SentBill> bills;

void billsInDoubt::add(const SentBill &sent)
{
    bills.append(sent);
}

void billsInDoubt::settle(const SentBill &sent)
{
    bills.removeOne(sent);
}

std::optional<SentBill> billsInDoubt::takeLike(const SentBill &bill)
{
    const auto like = std::ranges::find_if(bills, std::bind_front(&SentBill::isLike, bill));
    if (like == bills.end()) return std::nullopt;
    return bills.takeAt(like - bills.begin());
}

void billsInDoubt::forget()
{
    bills.clear();
}
