#pragma once
#include "bills/invoice_bill.h"

// Records a payment of a party, or to it: on this bill, or else on any of the type that are due.
void showPaymentSheet(int party, BillType type, const InvoiceBill &lockedInvoice = {});
