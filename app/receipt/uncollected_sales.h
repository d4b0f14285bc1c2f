#pragma once
#include "payments/upi/upi_collection.h"
#include "receipt/after_save.h"

// Sales by UPI that nobody has asked for, or whose payment was tried and is not booked; on a staff device
// without the ledger, where nothing else leads to their money, also those whose code was closed. Each stands
// in the strip at the window's foot, whose button shows its code over whatever page is open.
namespace uncollectedSales {
// Without a bill it could not be read.
void add(const AfterSave &sale, const QString &orderId, const std::optional<Bill> &bill, double amount);
void remove(const QString &orderId); // the one with which its page was opened

// Shows the code. What is still due after that stands in the strip. The collection has to outlive this.
QCoro::Task<UpiCollection::End> ask(UpiCollection *collection, AfterSave sale, QString orderId);
} // namespace uncollectedSales
