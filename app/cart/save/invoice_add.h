#pragma once
#include "cart/save/stored_bill.h"
#include <QCoroTask>
#include <QPointer>

// What has come of sending a bill once.
struct SaveTry {
    enum Outcome {
        Saved,
        Refused,
        Unreached, // nobody has it, as far as the gateway before the server can tell
        NoAnswer,  // the server may have it
    };
    Outcome outcome = Refused;
    QString failure = {}; // the reason of a refusal
    std::optional<StoredBill> stored = {};
};

// A sale by UPI of a shop that has a UPI id is stored as due, until its code has been paid.
QCoro::Task<bool> awaitsCode(int businessId, BillTerms terms);

// Sends a sale, a purchase or a return. All else about its save is a ClosedBill's.
QCoro::Task<SaveTry> InvoiceAdd(QPointer<BillDraft> draft, BillTerms terms, bool awaitsCode);
