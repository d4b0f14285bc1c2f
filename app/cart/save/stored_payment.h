#pragma once
#include "bills/bill.h"
#include "cart/draft/sent_bill.h"
#include "cart/save/bill_terms.h"

// How a stored bill was paid, beside what its editor says by now. No call changes a bill.

// "SKS-5 is stored as owed." Empty: as the editor has it.
QString otherPaymentOf(const Bill &stored, const BillTerms &terms, const SentBill &sent);

// What the editor says has been paid and the server doesn't know of.
double stillToBook(const Bill &stored, const BillTerms &terms, const SentBill &sent);

// Whether its money is still to come by a payment code. That was decided when it went out, unless UPI was
// chosen since.
bool collectsByCode(const SentBill &sent, const BillTerms &terms);
