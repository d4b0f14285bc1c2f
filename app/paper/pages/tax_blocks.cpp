/*
 * Lays out the tax tables and the table of extra charges as grids and adds them to the flow.
 * taxNames and taxShares decide between one IGST column and the pair CGST and SGST; headings,
 * columns and cells are all built from them, so these must change together. Rows come from the
 * figures already worked out in BillFigures, with the sums as a last row. Without rows or charges
 * a block adds nothing, not even its gaps.
 */
#include "paper/pages/blocks.h"
#include "paper/pages/style.h"

using namespace Qt::StringLiterals;
using namespace pages;

// The names must keep the order of the values in taxShares, since cells and headings meet only by
// position.
static QStringList taxNames(const BillFigures &bill)
{
    return bill.isIgst ? QStringList{u"IGST"_s} : QStringList{u"CGST"_s, u"SGST"_s};
}

static QList<double> taxShares(const BillFigures &bill, const GstBreakdownRow &row)
{
    return bill.isIgst ? QList{row.igst} : QList{row.cgst, row.sgst};
}

// The first cells, then the shares of the tax and the whole of it.
static QStringList withTaxes(QStringList texts, const BillFigures &bill, const GstBreakdownRow &row)
{
    // With CGST 9 and SGST 9 this appends 9, 9 and the whole tax, 18; with IGST it appends 18
    // twice.
    for (const double tax : taxShares(bill, row) + QList{row.totalAmount})
        texts += Money::text(tax);
    return texts;
}

static Grid gstGrid(const QList<Column> &columns, const QStringList &headings)
{
    const Stroke line{0.5, 0xBDBDBD};
    // The headings are row 0 and hasHeading is true, so stripsOf gives them to the later strips to
    // repeat on a new page.
    return {columns, {tableRow(headings, headingShade)}, true, line, line, line};
}

void pages::numberedGstTable(Flow &flow, const BillFigures &bill)
{
    if (bill.gstRows.isEmpty()) return;
    QList<Column> columns{{.width = 30, .align = Qt::AlignHCenter, .holdsFigures = true}, figureColumn(3)};
    // In a grid 530 wide, 500 is left beside the number column: 150, 100, 100 and 150 with two
    // taxes, or three equal parts with IGST.
    columns << QList<Column>(taxNames(bill).size(), figureColumn(bill.isIgst ? 3 : 2)) << figureColumn(3);
    Grid table =
        gstGrid(columns, QStringList{u"SR."_s, u"Taxable"_s} << taxNames(bill) << u"Total\nAmount"_s);
    const auto texts = [&bill](const QString &first, const GstBreakdownRow &row) {
        return withTaxes({first, Money::text(row.taxableAmount)}, bill, row);
    };
    // The heading already counts as a row, so the size before adding is the serial number: 1 for
    // the first rate.
    for (const GstBreakdownRow &row : bill.gstRows)
        table.rows += tableRow(texts(QString::number(table.rows.size()), row));
    table.rows += tableRow(texts(u"Total"_s, bill.gstSum), sumShade);

    flow.gap(4);
    flow.text({u"GST Breakup Details"_s, 12, true});
    flow.gap(4);
    flow.add(table);
    flow.rule();
}

void pages::gstTableByRate(Flow &flow, const BillFigures &bill)
{
    if (bill.gstRows.isEmpty()) return;
    Grid table =
        gstGrid(QList<Column>{{.flex = 3}} << QList<Column>(taxNames(bill).size() + 1, figureColumn(2)),
                QStringList{bill.isIgst ? u"Taxable"_s : u"GST Breakdown"_s} << taxNames(bill) << u"Total"_s);
    for (const GstBreakdownRow &row : bill.gstRows) {
        // Rate and taxable amount share one cell on two lines. This column is not marked as
        // figures, so it gives way when the others need room.
        const QString rate = u"GST "_s + Money::text(row.pct) + u"%\n"_s + rupees(row.taxableAmount);
        table.rows += tableRow(withTaxes({rate}, bill, row));
    }
    table.rows += tableRow(withTaxes({u"Total"_s}, bill, bill.gstSum), sumShade, true);

    flow.gap(4);
    flow.add(table);
    flow.gap(4);
}

// Name, amount, taxes and total.
static Row chargeRow(const QStringList &texts, bool isBold)
{
    Row row;
    for (qsizetype i = 0; i < texts.size(); ++i) {
        // Of five cells, 2 and 3 are taxes and 4 is the total; with a single tax only cell 2 is.
        const bool isTotal = i == texts.size() - 1, isTax = i > 1 && !isTotal;
        row.cells += Text{.text = texts[i],
                          .size = 9,
                          .bold = isBold || isTotal,
                          .color = isTax && !isBold ? secondary : 0,
                          .padding = {i == 0 ? 0.0 : 4.0, 2, 0, 2}};
    }
    return row;
}

static Grid chargeTable(const BillFigures &bill, bool isFile)
{
    const auto money = [isFile](double amount) {
        return isFile ? rupees(amount) : u"₹ "_s + Money::text(amount);
    };
    const auto texts = [&](const QString &name, const GstBreakdownRow &row, bool showsTax) {
        QStringList texts{name, money(row.taxableAmount)};
        // A file shows the tax split up, other looks only its whole. A charge without a rate gets
        // a dash in each tax column.
        for (const double tax : isFile ? taxShares(bill, row) : QList{row.totalAmount})
            texts += showsTax ? money(tax) : u"-"_s;
        return texts << money(row.amountWithTax());
    };
    const QStringList taxes = isFile ? taxNames(bill) : QStringList{u"GST"_s};

    Grid table{{{.flex = 1}, figureColumn(0, 59)}};
    // The columns have no flex, so the name gets what they leave: all but 231 with two taxes, all
    // but 182 with one.
    table.columns << QList<Column>(taxes.size(), figureColumn(0, taxes.size() == 1 ? 59 : 54))
                  << figureColumn(0, 64);
    table.hasHeading = true;
    table.rows += chargeRow(QStringList{u"Charge"_s, u"Amt"_s} << taxes << u"Total"_s, true);
    for (const ChargeRow &charge : bill.charges) {
        const QString rate = (isFile ? u"\n(GST "_s : u" (GST "_s) + Money::text(charge.pct) + u"%)"_s;
        table.rows += chargeRow(
            texts(charge.pct > 0 ? charge.name + rate : charge.name, charge, charge.pct > 0), false);
    }
    table.rows += chargeRow(texts(u"Total"_s, bill.chargesSum, true), true);
    // The thin line goes below the heading in a file, and above the total otherwise. It takes the
    // place of the grid's own stroke there.
    table.rows[isFile ? 1 : table.rows.size() - 1].above = {0.5};
    return table;
}

Block pages::charges(Look look)
{
    return [isFile = look == Look::File](Flow &flow, const BillFigures &bill) {
        if (bill.charges.isEmpty()) return;
        if (isFile) flow.rule();
        flow.gap(4);
        flow.text({u"Extra Charges:"_s, 11, true});
        flow.gap(isFile ? 4 : 3);
        flow.add(chargeTable(bill, isFile));
        if (!isFile) flow.rule(0.5);
        flow.gap(4);
    };
}
