#pragma once
#include "receipt/after_save.h"

// Receipts that should have printed by themselves and are missing. Together they are one trouble in the strip
// at the window's foot, whose button prints them all, in the order of the sales.
namespace missedReceipts {
// Without a bill it could not be read.
void add(const AfterSave &save, const QString &orderId, const std::optional<Bill> &bill, const QString &why);
void remove(const Bill &bill);
} // namespace missedReceipts
