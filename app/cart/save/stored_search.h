#pragma once
#include "bills/invoice_bill.h"
#include "cart/save/sent_bill.h"
#include <QCoroTask>

// What the server's bills say of one that got no answer.
struct StoredSearch {
    bool isReached = false;           // else the server is as silent as before
    bool isRead = false;              // else its bills may not be read here
    std::optional<InvoiceBill> found; // a new one that looks like it
};

// `others` are known not to be it.
QCoro::Task<StoredSearch> findStored(SentBill sent, QSet<int> others = {});
