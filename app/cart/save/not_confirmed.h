#pragma once
#include "bills/invoice_bill.h"
#include "cart/draft/sent_bill.h"
#include <QCoroTask>

// Of a bill that may be stored although no answer has come.

// The new bill in the list that looks like it. Reloads the list first.
QCoro::Task<std::optional<InvoiceBill>> findSentBill(SentBill sent);

QString notConfirmedMessage(const SentBill &sent, const std::optional<InvoiceBill> &found);

// What the user says before such a bill is saved again. Neither: nothing is to happen.
struct DoubtVerdict {
    bool savesAgain = false;
    std::optional<InvoiceBill> stored; // it is this one
};
// `isChanged`: what would be saved now is another bill, so the stored one can't take its place.
QCoro::Task<DoubtVerdict> askWhetherToSaveAgain(SentBill sent, bool isChanged);
