#pragma once
#include "bills/bill.h"
#include "cart/save/bill_terms.h"

// How a stored sale was paid, beside what its editor says by now. No call changes a bill.

// "SKS-5 is stored as owed." Empty: as the editor has it.
QString otherPaymentOf(const Bill &stored, const BillTerms &terms);

// What the editor says has been paid and the server doesn't know of.
double stillToBook(const Bill &stored, const BillTerms &terms);
