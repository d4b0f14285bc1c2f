#pragma once
#include "receipt/after_save.h"

// Sales by UPI that are due and whose page could not ask for the payment: it wasn't in front, or had gone.
// Each stands in the strip at the window's foot, whose button opens its page anew.
namespace uncollectedSales {
// Without a bill it could not be read.
void add(const AfterSave &save, const QString &orderId, const std::optional<Bill> &bill, double amount);
void remove(const QString &orderId); // the one with which its page was opened
} // namespace uncollectedSales
