#pragma once
#include "bills/figures/bill_facts.h"
#include "bills/figures/bill_lines.h"

// An amount and the tax on it: as IGST, or half as CGST and half as SGST.
struct GstBreakdownRow {
    double pct = 0; // 0 in a row of sums
    double taxableAmount = 0;
    double cgst = 0;
    double sgst = 0;
    double igst = 0;
    double totalAmount = 0; // the whole tax

    double amountWithTax() const { return taxableAmount + totalAmount; }
};

// While GST is hidden, the amount contains its tax and the rate is 0.
struct ChargeRow : GstBreakdownRow {
    QString name;
    double pctView = 0; // its rate, hidden or not
};

// All that a screen or a paper shows of a saved bill, so that they agree and none of them computes. A plain
// value, which may be copied to another thread. Amounts and taxes are those that the server has stored, so
// that each column adds up. Money::text(), Money::price() and Money::quantity() make texts of them, and a
// dash of what is Money::unknown.
//
//     subtotal + gstSum.totalAmount + chargesSum.amountWithTax() = grossTotal
//     grossTotal - discountAmt ± roundoffAmount = netTotal
struct BillFigures {
    BillFigures() = default;
    BillFigures(const Bill &bill, const BillSettings &settings);

    BillFacts facts;
    bool isIgst = false; // business and party are of different states

    QList<RateGroup> groups;
    double totalQty = 0;
    double subtotal = 0; // with tax while GST is hidden

    // The lowest rate first; none while GST is hidden. A layout shows them whenever there are any, also for a
    // bill that is not marked as one with GST: their tax is in no other row.
    QList<GstBreakdownRow> gstRows;
    GstBreakdownRow gstSum;

    QList<ChargeRow> charges;
    GstBreakdownRow chargesSum;

    double grossTotal = 0; // always with tax
    double discountAmt = 0;
    QString discountLabel;     // "Discount (Flat)", "Discount (10.00%)"; empty without a discount
    double roundoffAmount = 0; // unsigned
    QString roundoffType;      // "+" or "-"
    double netTotal = 0;       // as the server has stored it; without that, as reckoned

    double balanceDue = 0;
    bool showsBalanceDue = false; // the customer owes one, and the settings ask for its row

    bool hasDiscount() const { return !discountLabel.isEmpty(); }
    bool hasRoundOff() const { return roundoffAmount != 0 && !roundoffType.isEmpty(); }
};
