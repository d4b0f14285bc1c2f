#pragma once
#include "printing/bill/bill_copies.h"
#include "receipt/bill_reading.h"

// What a bill does by itself once it is saved or paid: it prints, and leaves a copy for its customer's chat.
// Its page only starts that. It goes on whatever page is open by then, and tells there what went wrong.
// A receipt that fails joins the missed ones.
struct AfterSave {
    bool prints = false;
    bool isForChat = false;
    int paymentMode = 0; // by UPI, the receipt waits for the payment
    QString amountDue;
    std::function<bool()> isPageSeen = [] { return false; }; // where it may ask for a printer
    int businessId = 0;                                      // the bill's; another may be open by now
    QDateTime at = QDateTime::currentDateTime();
    int newestCopy = BillCopies::latest(); // a newer one of this bill is its user's, who was faster
    bool isAskedFor = false;               // by a press, whatever the switches say by now
};
QCoro::Task<void> carryOut(AfterSave save, BillReading reading);

// What is asked for by UPI as soon as the bill is saved.
double amountToCollect(const Bill &bill, int paymentMode, const QString &amountDue);
