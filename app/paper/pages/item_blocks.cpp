#include "paper/pages/blocks.h"
#include "paper/pages/style.h"

using namespace Qt::StringLiterals;
using namespace pages;

static QList<Column> itemColumns()
{
    return {{.flex = 4}, figureColumn(2), figureColumn(2), figureColumn(2)};
}

static Row rowOf(const Text &first, const std::optional<LineFigures> &figures = {})
{
    Row row =
        figures ? tableRow({figures->qty, Money::text(figures->price), Money::text(figures->amount)}) : Row();
    row.cells.prepend(first);
    return row;
}

static Text tight(const QString &text, bool bold = false)
{
    return {.text = text, .bold = bold, .padding = {6, 3, 6, 3}};
}

static Text aside(const QString &text, QRgb color)
{
    return {.text = text, .size = 8, .color = color, .padding = {12, 1, 0, 2}};
}

static QString batchText(const BillLine::Batch &batch)
{
    // Its blanks don't break, so that a narrow column breaks between the dates.
    const auto date = [](const QString &label, const QString &date) {
        return QString(label + (date.isEmpty() ? u"-"_s : date)).replace(u' ', QChar::Nbsp);
    };
    return u"Batch No. : %1\n%2   %3"_s.arg(batch.number, date(u"MFG: "_s, batch.mfgDate),
                                            date(u"EXP: "_s, batch.expiryDate));
}

static QList<Row> rowsOf(const BillLine &line, Look look)
{
    QStringList numbers;
    if (!line.hsnCode.isEmpty()) numbers += u"HSN: "_s + line.hsnCode;
    for (const QString &imei : line.imeiNumbers)
        numbers += u" IMEI- "_s + imei;

    QList<Row> rows;
    if (look == Look::Print) {
        rows += rowOf(tight((QStringList{line.fullName()} + numbers).join(u'\n')), line.figures);
    } else {
        rows += rowOf(billTableCell(line.fullName(), true), line.figures);
        for (const QString &number : numbers)
            rows += rowOf(aside(number, secondary));
    }
    for (const BillLine::Batch &batch : line.batches)
        rows += rowOf(aside(batchText(batch), 0x616161), batch.figures);
    return rows;
}

static Grid itemTable(const BillFigures &bill, Look look)
{
    Grid table{.columns = itemColumns(),
               .rows = {tableRow({u"Item"_s, u"Qty"_s, u"Price"_s, u"Amt"_s}, headingShade)},
               .hasHeading = true,
               .outer = {0.5},
               .inner = {0.3, 0xE0E0E0}};
    for (const RateGroup &group : bill.groups) {
        for (const BillLine &line : group.lines) {
            const qsizetype first = table.rows.size();
            if (&line == &group.lines.first() && !group.rate.isEmpty())
                table.rows += Row{{tight(u"GST@ "_s + group.rate + u'%', true)}, sumShade};
            table.rows += rowsOf(line, look);
            table.rows[first].mayBeginPage = first > 1;
        }
    }
    return table;
}

static Grid subtotalRow(const BillFigures &bill)
{
    Row row;
    for (const QString &text :
         {u"Subtotal"_s, Money::quantity(bill.totalQty), QString(), rupees(bill.subtotal)})
        row.cells += Text{.text = text, .size = 11, .padding = {6, 2, 6, 2}};
    return {itemColumns(), {row}};
}

Block pages::items(Look look)
{
    return [look](Flow &flow, const BillFigures &bill) {
        flow.add(itemTable(bill, look));
        flow.gap(6);
        if (look == Look::Print) flow.rule();
        flow.add(subtotalRow(bill));
        if (look == Look::Print) flow.rule();
    };
}
