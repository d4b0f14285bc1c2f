/*
 * Prints the items and their subtotal. items gathers names, figures and remarks in a ReceiptTable,
 * group by group, and the printer gets them only at the end, through printOn. Each line goes
 * through addLine, which puts code, serial numbers and batches below the name.
 */
#include "paper/receipts/blocks.h"
#include "paper/receipts/table.h"

using namespace Qt::StringLiterals;

// A short unit stays beside its number; a long one goes below it, or it would crowd out the names.
static Cell quantityCell(const QString &qty)
{
    constexpr int shortEnough = 9;
    Cell cell = Cell::figure(qty, 0);
    // "12 kilograms" has 12 characters, a number of 2 and a unit of 9, so unbroken is 9. A number
    // longer than that counts in full: "1234567890 kg" gives 10. Without a blank, indexOf gives -1
    // and the whole text counts as the unit, up to 9.
    if (qty.size() > shortEnough) {
        const qsizetype number = qty.indexOf(u' '), unit = qty.size() - number - 1;
        cell.unbroken = int(std::max(number, std::min<qsizetype>(unit, shortEnough)));
    }
    return cell;
}

static void addRow(ReceiptTable &table, const QString &name, const LineFigures &figures)
{
    table.row({{name},
               quantityCell(figures.qty),
               Cell::figure(Money::price(figures.price), 0),
               Cell::figure(Money::text(figures.amount), 0)});
}

static QString orDash(const QString &date)
{
    return date.isEmpty() ? u"-"_s : date;
}

// Where the line is too short, the printer would break it within the expiry date.
static QStringList batchLines(const BillLine::Batch &batch, LineSize line)
{
    const QStringList parts{u" Batch: "_s + batch.number,
                            u" MFG:%1 EXP:%2"_s.arg(orDash(batch.mfgDate), orDash(batch.expiryDate))};
    // Batch "B1" without dates makes 10 + 1 + 12 = 23 characters, so it stays whole on a line of
    // 23 or more.
    const QString whole = parts.join(u' ');
    return whole.size() <= line.characters() ? QStringList{whole} : parts;
}

static void addLine(ReceiptTable &table, const BillLine &line, const Receipt &receipt)
{
    // A line without figures of its own prints just its name; amounts then come from its batches.
    line.figures ? addRow(table, line.fullName(), *line.figures) : table.text(line.fullName());
    if (!line.hsnCode.isEmpty()) table.text(u"HSN: "_s + line.hsnCode);
    for (const QString &number : line.imeiNumbers)
        table.text(u" IMEI- "_s + number);
    for (const BillLine::Batch &batch : line.batches) {
        for (const QString &text : batchLines(batch, {receipt.paper.roll, receipt.profile.font}))
            table.text(text);
        // The name is left empty, as it already stands above.
        addRow(table, {}, batch.figures);
    }
}

void receiptBlocks::items(Receipt &receipt)
{
    ReceiptTable table(receipt.profile.items);
    table.figures(u"Item"_s, {u"Qty"_s, u"Price"_s, u"Amt"_s});
    table.rule();
    for (const RateGroup &group : receipt.figures.groups) {
        if (!group.rate.isEmpty()) table.text(u"GST @ "_s + group.rate + u'%');
        for (const BillLine &line : group.lines)
            addLine(table, line, receipt);
    }
    // Nothing reaches the paper before this call.
    table.printOn(receipt.printer);
}

void receiptBlocks::subtotal(Receipt &receipt)
{
    receipt.totalRow(u"Subtotal"_s, rupees(receipt.figures.subtotal));
}

void receiptBlocks::subtotalWithQuantity(Receipt &receipt)
{
    // Needs three widths: label, quantity and amount.
    const QList<int> &widths = receipt.profile.subtotal;
    receipt.printer.row({{u"Subtotal"_s, widths[0]},
                         Cell::figure(Money::quantity(receipt.figures.totalQty), widths[1]),
                         Cell::figure(rupees(receipt.figures.subtotal), widths[2])});
}
