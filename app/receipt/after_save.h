#pragma once
#include "bills/bill_reading.h"
#include "printing/bill/bill_copies.h"

// What a bill does by itself once it is saved or paid: it prints, and leaves a copy for its customer's chat.
// Its page only starts that. It goes on whatever page is open by then, and tells there what went wrong.
// A receipt that fails joins the missed ones, a sale by UPI whose page has not asked for the payment the
// uncollected ones.
struct AfterSave {
    bool prints = false;
    bool isForChat = false;
    int paymentMode = 0; // by UPI, the receipt waits for the payment
    QString amountDue;
    std::function<bool()> isPageSeen = [] { return false; }; // where it may ask for a printer
    int businessId = 0;                                      // the bill's; another may be open by now
    QDateTime at = QDateTime::currentDateTime();
    int newestCopy = BillCopies::latest(); // a newer one of this bill is its user's, who was faster
    bool isReceiptOnly = false;            // whatever the switches say, and with its code if it is unpaid
    Answer hasAsked = {};                  // its page says whether it has shown the code, where one is due
    Answer isPressedFor = {};              // given: the receipt, before the bill was in sight

    // Who has pressed for the receipt may have it already, with the code.
    AfterSave oncePaid() const
    {
        return {.prints = true,
                .businessId = businessId,
                .newestCopy = isPressedFor.isGiven() ? newestCopy : BillCopies::latest(),
                .isPressedFor = isPressedFor};
    }
    bool isAskedFor() const { return isReceiptOnly || isPressedFor.isGiven(); }
    QString nameOf(const std::optional<Bill> &bill) const; // without a bill, by its time
};
QCoro::Task<void> carryOut(AfterSave save, BillReading reading);

// What is asked for by UPI as soon as the bill is saved.
double amountToCollect(const Bill &bill, int paymentMode, const QString &amountDue);
