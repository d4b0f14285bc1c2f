#pragma once
#include "paper/bill_on_paper.h"

// The bills that go through every layout, stored as the server stores them. By name:
//
//     plain        two at 100 and a charge of 50, all at 18 %: 295.00
//     two rates    no tax, 5 % and 18 %; HSN, half and full plate, a table, 10 % off, rounded down
//     igst         a party of another state; batches, serial numbers, charges, a flat discount, rounded up
//     large        figures that are wider than their columns
//     hindi        business, party, table, products, unit and charge in Hindi
//     long names   products and a charge that differ only near their ends
//     five rates
//     return       the credit note for a part of a sale
//     60 lines
//     empty        no lines
QStringList testBillNames();
Bill testBill(const QString &name);

// With every setting on: logo, mobile number, legal lines, terms, the balance due; and with a UPI link.
BillOnPaper testPaper(const QString &name, bool showGst);
