/*
 * Prepares what the blocks share and gives them two kinds of row, one for details and one for
 * totals.
 */
#include "paper/receipts/receipt.h"
#include "core/formats/money.h"

using namespace Qt::StringLiterals;

Receipt::Receipt(const BillOnPaper &paper)
    : paper(paper),
      figures(paper.bill, paper.settings),
      profile(RollProfile::of(paper.roll)),
      printer(paper.roll, profile.font)
{
}

void Receipt::printRow(const QString &label, const QString &value)
{
    // The widths are twelfths, so 5 and 7 fill the line, as 7 and 5 do below.
    printer.row({{label, 5}, {value, 7, {Align::Right}}});
}

void Receipt::totalRow(const QString &label, const QString &value, bool bold)
{
    printer.row({{label, 7, {.bold = bold}}, Cell::figure(value, 5, bold)});
}

QString rupees(double amount)
{
    return u"Rs."_s + Money::text(amount);
}
