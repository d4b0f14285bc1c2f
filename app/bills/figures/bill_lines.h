#pragma once
#include "bills/bill_item.h"
#include "business/product_name.h"

// What stands under "Qty", "Price" and "Amt".
struct LineFigures {
    QString qty; // with its unit: "2.5 kg"
    double price = 0;
    double amount = 0;
};

struct BillLine {
    struct Batch {
        QString number;  // "-" without one
        QString mfgDate; // "05 Mar 2025"; empty without one, for which a paper prints "-"
        QString expiryDate;
        LineFigures figures;
    };

    QString productName;
    QString variantName;
    QString hsnCode;
    QStringList imeiNumbers;
    std::optional<LineFigures> figures; // none: its batches have them
    QList<Batch> batches;

    QString fullName() const { return fullProductName(productName, variantName); }
};

// The lines of one tax rate.
struct RateGroup {
    QString rate; // for its heading: "18.0", "12.5"; empty: it has none
    QList<BillLine> lines;
};

// With GST shown, prices and amounts are without tax. Else they contain it, and all lines are one group.
QList<RateGroup> rateGroups(const QList<BillItem> &items, bool showGst);

double quantityOf(const BillItem &item);
double taxableAmountOf(const BillItem &item);
