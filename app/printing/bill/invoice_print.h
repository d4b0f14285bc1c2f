#pragma once
#include <QCoroTask>
#include <QString>

namespace InvoicePrint {
// Fetches a bill that was requested at a table and prints it on the printer of the role "counter". It belongs
// to no page and need not be awaited: it asks in the main window, until the bill is handed over (true) or the
// user gives up.
QCoro::Task<bool> printRequestedBill(int businessId, QString orderId);
} // namespace InvoicePrint
