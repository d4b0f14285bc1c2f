#include "receipt/slip/slip_tables.h"
#include "core/formats/money.h"
#include <QFontMetricsF>

using namespace Qt::StringLiterals;
using enum SlipRow::Kind;

// Measured, not counted: "₹" and Hindi come from other typefaces, in which letters differ in width.
static SlipRows withColumns(SlipRows table)
{
    QFont font(u"Courier Prime"_s);
    font.setPixelSize(SlipRow::Body);
    font.setBold(true);
    const QFontMetricsF metrics(font);
    constexpr double gap = 12;

    QList<double> columns;
    for (const SlipRow &row : std::as_const(table)) {
        columns.resize(std::max(columns.size(), row.cells.size()));
        for (qsizetype i = 0; i < row.cells.size(); ++i)
            columns[i] = std::max(columns[i], gap + std::ceil(metrics.horizontalAdvance(row.cells[i])));
    }
    for (SlipRow &row : table)
        if (!row.cells.isEmpty()) row.columns = columns;
    return table;
}

static SlipRow boldRow(const QString &text, const QStringList &cells)
{
    return {.kind = Figures, .text = text, .cells = cells, .bold = true, .boldEnd = true};
}

static QStringList cellsOf(const LineFigures &figures)
{
    return {figures.qty, Money::price(figures.price), Money::text(figures.amount)};
}

static SlipRow batchRow(const BillLine::Batch &batch)
{
    QStringList dates;
    if (!batch.mfgDate.isEmpty()) dates += u"MFG : "_s + batch.mfgDate;
    if (!batch.expiryDate.isEmpty()) dates += u"EXP : "_s + batch.expiryDate;
    return {.kind = Figures,
            .text = u"Batch No. : "_s + batch.number,
            .detail = dates.join(u'\n'),
            .cells = cellsOf(batch.figures),
            .size = SlipRow::Small};
}

static SlipRows rowsOf(const BillLine &line)
{
    SlipRows rows{{.kind = line.figures ? Figures : Words,
                   .text = line.fullName(),
                   .cells = line.figures ? cellsOf(*line.figures) : QStringList(),
                   .bold = true}};
    if (!line.hsnCode.isEmpty())
        rows += SlipRow{.text = u"HSN :"_s + line.hsnCode, .size = SlipRow::Small, .bold = true};
    for (const QString &number : line.imeiNumbers)
        rows += SlipRow{.text = u" IMEI- "_s + number, .size = SlipRow::Small};
    for (const BillLine::Batch &batch : line.batches)
        rows += batchRow(batch);
    return rows;
}

SlipRows slipTables::lines(const BillFigures &bill)
{
    SlipRows rows{boldRow(u"Item"_s, {u"Qty"_s, u"Price"_s, u"Amt"_s}), {Rule}};
    for (const RateGroup &group : bill.groups) {
        if (!group.rate.isEmpty())
            rows += SlipRow{.text = u"GST @ %1%"_s.arg(group.rate), .size = SlipRow::Small, .bold = true};
        for (const BillLine &line : group.lines)
            rows << rowsOf(line) << SlipRow{Rule};
    }
    rows << boldRow(u"Subtotal"_s, {Money::quantity(bill.totalQty), {}, Money::rupees(bill.subtotal)})
         << SlipRow{Rule};
    return withColumns(rows);
}

static QStringList taxHeadings(bool isIgst)
{
    return isIgst ? QStringList{u"IGST"_s} : QStringList{u"CGST"_s, u"SGST"_s};
}

static QStringList taxes(const GstBreakdownRow &row, bool isIgst)
{
    return isIgst ? QStringList{Money::rupees(row.igst)}
                  : QStringList{Money::rupees(row.cgst), Money::rupees(row.sgst)};
}

SlipRows slipTables::gstBreakdown(const BillFigures &bill)
{
    if (bill.gstRows.isEmpty()) return {};
    const auto cells = [&bill](const GstBreakdownRow &row) -> QStringList {
        return taxes(row, bill.isIgst) << Money::rupees(row.totalAmount);
    };
    SlipRows rows{
        boldRow(bill.isIgst ? u"Taxable"_s : u"GST Breakdown"_s, taxHeadings(bill.isIgst) << u"Total"_s)};
    for (const GstBreakdownRow &row : bill.gstRows)
        rows += SlipRow{.kind = Figures,
                        .text = u"GST %1%"_s.arg(Money::text(row.pct)),
                        .detail = Money::rupees(row.taxableAmount),
                        .cells = cells(row),
                        .boldEnd = true};
    rows << SlipRow{Rule} << boldRow(u"Total"_s, cells(bill.gstSum)) << SlipRow{Rule};
    return withColumns(rows);
}

SlipRows slipTables::charges(const BillFigures &bill)
{
    if (bill.charges.isEmpty()) return {};
    const auto cells = [&bill](const GstBreakdownRow &row, bool isTaxed) -> QStringList {
        QStringList tax = taxes(row, bill.isIgst);
        if (!isTaxed) tax.fill(u"-"_s);
        return QStringList{Money::rupees(row.taxableAmount)} << tax << Money::rupees(row.amountWithTax());
    };
    SlipRows rows{{.text = u"Extra Charges:"_s, .bold = true},
                  boldRow(u"Charge"_s, QStringList{u"Amt"_s} << taxHeadings(bill.isIgst) << u"Total"_s),
                  {Rule}};
    for (const ChargeRow &charge : bill.charges)
        rows += SlipRow{.kind = Figures,
                        .text = charge.name,
                        .detail = charge.pct > 0 ? u"(GST %1%)"_s.arg(Money::text(charge.pct)) : QString(),
                        .cells = cells(charge, charge.pct > 0),
                        .boldEnd = true};
    rows << SlipRow{Rule} << boldRow(u"Total"_s, cells(bill.chargesSum, true)) << SlipRow{Rule};
    return withColumns(rows);
}
