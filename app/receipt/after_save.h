#pragma once
#include "receipt/bill_reading.h"

// What a bill does by itself once it is saved or paid: it prints, and leaves a copy for its customer's chat.
// Its page only starts that. It goes on whatever page is open by then, and tells there what went wrong.
struct AfterSave {
    bool prints = false;
    bool isForChat = false;
    int paymentMode = 0; // by UPI, the receipt waits for the payment
    QString amountDue;
    std::function<bool()> isPageSeen = [] { return false; }; // where it may ask for a printer
    int businessId = 0;                                      // the bill's; another may be open by now
};
QCoro::Task<void> carryOut(AfterSave save, BillReading reading);

// What is asked for by UPI as soon as the bill is saved.
double amountToCollect(const Bill &bill, int paymentMode, const QString &amountDue);
