/*
 * Prints the GST breakup and the extra charges of a receipt, as plain lists or as aligned tables.
 * Lists go straight to the printer, while tables gather in a ReceiptTable and appear at printOn,
 * so the order of the two kinds of call matters. The IGST flag chooses one tax column or two, and
 * headings, amounts and widths have to agree on it. A block without rows prints nothing.
 */
#include "paper/escpos/printer_text.h"
#include "paper/receipts/blocks.h"
#include "paper/receipts/table.h"

using namespace Qt::StringLiterals;

// Three columns that share the 12 parts of a full row: first amount, IGST, last amount.
static const QList<int> igstWidths{4, 4, 4};

static QString percent(double pct)
{
    return Money::text(pct) + u'%';
}

static QString gstAt(double pct)
{
    return u"GST "_s + percent(pct);
}

static QStringList headings(const QString &first, bool isIgst, const QString &last)
{
    return isIgst ? QStringList{first, u"IGST"_s, last} : QStringList{first, u"CGST"_s, u"SGST"_s, last};
}

// The order has to match headings(). The caller passes the last figure because the tables differ
// there: one ends in the row's total, the others in the amount with tax.
static QStringList amounts(const GstBreakdownRow &row, bool isIgst, double last)
{
    const QString taxable = Money::text(row.taxableAmount);
    if (isIgst) return {taxable, Money::text(row.igst), Money::text(last)};
    return {taxable, Money::text(row.cgst), Money::text(row.sgst), Money::text(last)};
}

// On false nothing was printed and the caller must stop. On true the title and a rule are already
// on the printer, ahead of whatever a table still holds back.
static bool beginGstBreakup(Receipt &receipt)
{
    if (receipt.figures.gstRows.isEmpty()) return false;
    receipt.printer.text(u"GST Breakup Details"_s, {Align::Centre});
    receipt.printer.rule();
    return true;
}

void receiptBlocks::gstList(Receipt &receipt)
{
    if (!beginGstBreakup(receipt)) return;
    EscPos &printer = receipt.printer;
    const auto pair = [&printer](const QString &left, const QString &right) {
        // The left text gives its full length as unbroken, so it is kept in one piece like the
        // figure beside it.
        printer.row({{left, 6, {}, int(left.size())}, Cell::figure(right, 6)});
    };
    for (const GstBreakdownRow &row : receipt.figures.gstRows) {
        printer.text(gstAt(row.pct));
        const QString taxable = u"Taxable: "_s + Money::text(row.taxableAmount);
        if (receipt.figures.isIgst) {
            pair(taxable, u"IGST: "_s + Money::text(row.igst));
        } else {
            // CGST and SGST fill the pair below, so the taxable amount needs a row of its own.
            printer.row({Cell{taxable}});
            pair(u"CGST: "_s + Money::text(row.cgst), u"SGST: "_s + Money::text(row.sgst));
        }
        printer.row({Cell::figure(u"Total: "_s + Money::text(row.totalAmount), 12, true)});
    }
    printer.rule();
}

// Ends with the label "Total" and no figures: the sums must come next from the caller, who knows
// how to lay them out.
static void addGstRows(ReceiptTable &table, const BillFigures &figures,
                       const std::function<double(const GstBreakdownRow &)> &total)
{
    for (const GstBreakdownRow &row : figures.gstRows) {
        table.text(gstAt(row.pct));
        table.figures(amounts(row, figures.isIgst, total(row)));
    }
    table.rule();
    table.text(u"Total"_s, {.bold = true});
}

void receiptBlocks::gstTable(Receipt &receipt)
{
    if (!beginGstBreakup(receipt)) return;
    const BillFigures &figures = receipt.figures;
    ReceiptTable table(figures.isIgst ? igstWidths : receipt.profile.gst);
    table.figures(headings(u"Taxable"_s, figures.isIgst, u"Total"_s));
    table.rule();
    // A std::function can call a pointer to a field as well as one to a method, so this total and
    // amountWithTax below both fit.
    addGstRows(table, figures, &GstBreakdownRow::totalAmount);
    table.figures(amounts(figures.gstSum, figures.isIgst, figures.gstSum.totalAmount));
    table.rule();
    table.printOn(receipt.printer);
}

void receiptBlocks::gstTableWithAmounts(Receipt &receipt)
{
    if (!beginGstBreakup(receipt)) return;
    const BillFigures &figures = receipt.figures;
    ReceiptTable table(figures.isIgst ? igstWidths : receipt.profile.gst);
    table.figures(headings(u"Taxable"_s, figures.isIgst, u"Total"_s));
    addGstRows(table, figures, &GstBreakdownRow::amountWithTax);
    table.printOn(receipt.printer);
    // The sums are two halves of a row outside the table's columns. They go directly to the
    // printer, so they have to come after printOn.
    receipt.printer.row({Cell::figure(Money::text(figures.gstSum.taxableAmount), 6),
                         Cell::figure(Money::text(figures.gstSum.amountWithTax()), 6)});
    receipt.printer.rule();
}

void receiptBlocks::chargeList(Receipt &receipt)
{
    if (receipt.figures.charges.isEmpty()) return;
    receipt.printer.text(u"Extra Charges:"_s);
    for (const ChargeRow &charge : receipt.figures.charges) {
        const QString rate = charge.pctView > 0 ? u" (%1)"_s.arg(percent(charge.pctView)) : QString();
        // The rate takes its room from the name: if it reads " (18.00%)", the name gets 9 letters
        // fewer. The trim below avoids a double space where the cut falls after a word.
        const int letters = receipt.profile.chargeLetters - int(rate.size());
        receipt.totalRow(printerText::firstLetters(charge.name, letters).trimmed() + rate,
                         rupees(charge.amountWithTax()));
    }
    receipt.printer.rule();
}

static void addCharge(ReceiptTable &table, const ChargeRow &charge, const Receipt &receipt)
{
    const bool isTaxed = charge.pct > 0;
    QStringList figures = amounts(charge, receipt.figures.isIgst, charge.amountWithTax());
    // Only the tax columns between the first and the last amount become dashes: 20, 0, 0, 20 turns
    // into 20, -, -, 20.
    if (!isTaxed) std::fill(figures.begin() + 1, figures.end() - 1, u"-"_s);

    // A name that comes back uncut fits the label column and shares the row with its figures.
    // Otherwise it gets a line of its own, with a longer limit, and the figures follow under an
    // empty label.
    if (printerText::firstLetters(charge.name, receipt.profile.chargeLettersInColumn) == charge.name)
        return table.figures(charge.name + (isTaxed ? u"(%1)"_s.arg(percent(charge.pct)) : QString()),
                             figures);
    table.text(printerText::firstLetters(charge.name, receipt.profile.chargeLettersInLine) +
               (isTaxed ? u" (%1)"_s.arg(gstAt(charge.pct)) : QString()));
    table.figures({}, figures);
}

void receiptBlocks::chargeTable(Receipt &receipt)
{
    const BillFigures &figures = receipt.figures;
    if (figures.charges.isEmpty()) return;
    ReceiptTable table(figures.isIgst ? receipt.profile.igstCharges : receipt.profile.charges);
    table.text(u"Extra Charges:"_s);
    table.rule();
    table.figures(u"Charge"_s, headings(u"Amt"_s, figures.isIgst, receipt.profile.chargeTotalHeading));
    table.rule();
    for (const ChargeRow &charge : figures.charges)
        addCharge(table, charge, receipt);
    table.rule();
    table.figures(u"Total"_s,
                  amounts(figures.chargesSum, figures.isIgst, figures.chargesSum.amountWithTax()));
    table.rule();
    table.printOn(receipt.printer);
}
