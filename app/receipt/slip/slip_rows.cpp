#include "receipt/slip/slip_rows.h"
#include "core/formats/formats.h"
#include "core/formats/money.h"
#include "receipt/slip/slip_tables.h"

using namespace Qt::StringLiterals;
using enum SlipRow::Kind;

static SlipRows head(const BillFacts &facts)
{
    SlipRows rows{{.text = facts.title, .bold = true, .centred = true}};
    if (!facts.logoPath.isEmpty()) rows += SlipRow{Logo, facts.logoPath};
    rows += SlipRow{.text = facts.businessName, .size = SlipRow::Name, .bold = true, .centred = true};

    const auto add = [&rows](const QString &text, int size) {
        rows += SlipRow{.text = text, .size = size, .centred = true};
    };
    if (facts.mobile && facts.hasContactDetails) add(u"Mobile No: "_s + *facts.mobile, SlipRow::Body);
    if (!facts.place.isEmpty()) add(u"Address: "_s + facts.place, SlipRow::Body);
    if (!facts.businessGstNumber.isEmpty()) add(u"GST: "_s + facts.businessGstNumber, SlipRow::Small);
    for (const QString &line : facts.legalLines)
        add(line, SlipRow::Small);
    return rows << SlipRow{Rule};
}

static QString dateAndTime(const BillFacts &facts)
{
    if (facts.date.isEmpty() || facts.time.isEmpty()) return facts.date;
    return facts.date + u", "_s + TimeFormatExtension::toAMPM(facts.time);
}

static SlipRow metaRow(const QString &label, const QString &value)
{
    return {.kind = Fact, .text = label, .cells = {value}, .boldEnd = true};
}

static SlipRows billFacts(const BillFacts &facts, bool isPublished)
{
    SlipRows rows;
    if (isPublished) rows += metaRow(u"Invoice ID:"_s, u'#' + facts.invoiceId);
    rows += metaRow(u"Order ID:"_s, u'#' + (facts.orderId.isEmpty() ? u"0"_s : facts.orderId));
    rows += metaRow(u"Date:"_s, dateAndTime(facts));
    for (const SlipRow &row :
         {metaRow(u"Party Name:"_s, facts.partyName), metaRow(u"Party Phone:"_s, facts.partyPhone),
          metaRow(u"Party Address:"_s, facts.partyAddress), metaRow(u"Party GST:"_s, facts.partyGstNumber),
          metaRow(u"Dine In:"_s, facts.tableName)})
        if (!row.cells.first().isEmpty()) rows += row;
    return rows << SlipRow{Rule};
}

static SlipRow sumRow(const QString &label, const QString &value)
{
    return {.kind = Fact, .text = label, .cells = {value}};
}

static SlipRow stressed(SlipRow row, int size, bool red = false)
{
    row.bold = row.boldEnd = true;
    row.size = size;
    row.red = red;
    return row;
}

static SlipRows summary(const BillFigures &bill)
{
    SlipRows rows;
    if (bill.hasDiscount())
        rows << sumRow(u"Gross Total"_s, Money::rupees(bill.grossTotal))
             << sumRow(bill.discountLabel, u'-' + Money::rupees(bill.discountAmt));
    if (bill.hasRoundOff())
        rows << sumRow(u"Round Off"_s, bill.roundoffType + Money::rupees(bill.roundoffAmount));
    rows << stressed(sumRow(u"NET TOTAL"_s, Money::rupees(bill.netTotal)), SlipRow::Large) << SlipRow{Rule};
    if (bill.showsBalanceDue)
        rows << stressed(sumRow(u"Balance Due"_s, Money::rupees(bill.balanceDue)), SlipRow::Body, true)
             << SlipRow{Rule};
    return rows;
}

static SlipRows foot(const BillFacts &facts)
{
    SlipRows rows;
    if (!facts.note.isEmpty()) rows += SlipRow{.text = u"Note:- "_s + facts.note, .bold = true};
    if (!facts.terms.isEmpty())
        rows += SlipRow{.text = u"Terms & Conditions"_s, .bold = true, .centred = true, .underlined = true};
    for (const QString &term : facts.terms)
        rows += SlipRow{.text = term, .size = SlipRow::Small};
    return rows << SlipRow{Farewell};
}

SlipRows slipRows(const Bill &bill, BillSettings settings, const QString &upiLink)
{
    settings.showGst = true; // that setting is for papers
    const BillFigures figures(bill, settings);
    SlipRows rows = head(figures.facts) + billFacts(figures.facts, bill.isPublished());
    rows << slipTables::lines(figures) << slipTables::gstBreakdown(figures) << slipTables::charges(figures)
         << summary(figures);
    if (!upiLink.isEmpty() && figures.balanceDue > 0) rows << SlipRow{Code, upiLink} << SlipRow{Rule};
    return rows << foot(figures.facts);
}
