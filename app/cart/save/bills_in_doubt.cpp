#include "cart/save/bills_in_doubt.h"
#include "core/clock.h"

static QList<SentBill> bills;

static void takeFromDisk(int business)
{
    for (const SentNote::Ref &note : SentNote::left(billsInDoubt::noteKind, business)) {
        std::optional<SentBill> bill = SentBill::fromJson(note->content());
        if (!bill) continue;
        bill->note = note;
        bill->settledFrom = Clock::now() + note->timeToSettle().count();
        bills.append(*bill);
    }
}

void billsInDoubt::add(const SentBill &sent)
{
    if (!holds(sent)) bills.append(sent);
}

void billsInDoubt::settle(const SentBill &sent)
{
    bills.removeOne(sent);
}

bool billsInDoubt::holds(const SentBill &sent)
{
    return bills.contains(sent);
}

std::optional<SentBill> billsInDoubt::takeLike(const SentBill &bill)
{
    takeFromDisk(bill.businessId);
    const auto like = std::ranges::find_if(bills, std::bind_front(&SentBill::isLike, bill));
    if (like == bills.end()) return std::nullopt;
    return bills.takeAt(like - bills.begin());
}

QList<SentBill> billsInDoubt::leftEarlier(int business)
{
    takeFromDisk(business);
    QList<SentBill> left;
    std::ranges::copy_if(bills, std::back_inserter(left), [business](const SentBill &bill) {
        return bill.settledFrom > 0 && bill.businessId == business;
    });
    return left;
}

void billsInDoubt::forget()
{
    bills.clear();
}
