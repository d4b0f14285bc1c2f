#pragma once
#include "cart/draft/sent_bill.h"

// The bills that went out without an answer. They outlive their editors: typed again, such a bill would be
// stored twice. So do those of an earlier run or session, which are taken from the disk when their business
// is open.
namespace billsInDoubt {
inline const QString noteKind = QStringLiteral("bill");

void add(const SentBill &sent);
void settle(const SentBill &sent);
bool holds(const SentBill &sent);
std::optional<SentBill> takeLike(const SentBill &bill); // which is then asked about there, and nowhere else
QList<SentBill> leftEarlier(int business);
void forget();
} // namespace billsInDoubt
