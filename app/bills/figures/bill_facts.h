#pragma once
#include "bills/bill.h"
#include "bills/figures/bill_settings.h"

// What a bill says above and below its figures, as far as the settings show it. What is empty has no row.
// Each layout names them by hand, in the English of the papers: the head and foot blocks of `paper/receipts`
// and `paper/pages`, and `receipt/slip/slip_rows.cpp`.
struct BillFacts {
    BillFacts() = default;
    BillFacts(const Bill &bill, const BillSettings &settings);

    QString title;    // "SALE INVOICE", or "Memo" for a table's bill
    QString typeName; // the same without "Memo"

    QString logoPath;
    QString businessName;
    std::optional<QString> mobile;  // none: not to be shown; empty: the business has given no readable one
    bool hasContactDetails = false; // readable or not
    QString businessGstNumber;
    QString place;          // the city, else the first line of the address
    QStringList legalLines; // "FSSAI: 1234"

    QString invoiceId;
    QString orderId;
    QString date;      // "05-Mar-2025"
    QString time;      // as stored: "14:05:00"
    QString partyName; // "CASH" for a walk-in customer without a name
    QString partyPhone;
    QString partyAddress;
    QString partyGstNumber;
    QString tableName;

    QString note; // not on rolls
    QStringList terms;
};
