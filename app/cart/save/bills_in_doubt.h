#pragma once
#include "cart/draft/sent_bill.h"

// The bills that went out without an answer. They outlive their editors: typed again, such a bill would be
// stored twice.
namespace billsInDoubt {
void add(const SentBill &sent);
void settle(const SentBill &sent);
std::optional<SentBill> takeLike(const SentBill &bill); // which is then asked about there, and nowhere else
void forget();
} // namespace billsInDoubt
