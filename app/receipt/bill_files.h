#pragma once
#include "bills/bill.h"
#include <QCoroTask>
#include <QPointer>

// A saved bill as a PDF file. Both show the loader, and tell the user how it ended.
namespace billFiles {
QCoro::Task<void> share(Bill bill, QPointer<QObject> asker); // offers nothing once the asker has gone
QCoro::Task<void> sendInvoiceToPartyChat(Bill bill);         // keeps it in the chat's "Sent" folder
} // namespace billFiles
