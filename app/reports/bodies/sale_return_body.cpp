/*
 * Turns the figures of a sale return report into four parts: the returned value and how it was
 * settled, the units by what became of them, the reasons, and the recent returns.
 * saleReturnReportBody makes the first two from single records, so they have blocks even when
 * every figure is 0. The other two get a block for each entry of their list and may stay without
 * any.
 */
#include "business/walk_in_name.h"
#include "reports/bodies/bodies.h"
#include "reports/bodies/wording.h"
#include "reports/records/return_reports.h"

using namespace wording;
using enum ReportBlock::Kind;
using Money::inr;

// The first block has no label because the card's title already names it, and it isn't half wide,
// unlike the two below it.
static ReportPart summary(const SaleReturnSummary &sum)
{
    return {.isCard = true,
            .title = qsTr("reportreturnedvalue"),
            .pill = qsTr("reportvouchers", count(sum.totalVouchers)),
            .blocks = {
                {.value = inr(sum.totalReturnedValue)},
                {.isHalf = true,
                 .label = qsTr("reportcashrefunded"),
                 .value = inr(sum.cashRefunded),
                 .tone = Tone::Earned},
                {.isHalf = true,
                 .label = qsTr("reportnotesissued"),
                 .value = inr(sum.creditNotesIssued),
                 .tone = Tone::Pending},
            }};
}

// Has neither title nor card, so the two tags stand on their own between the summary and the
// reasons.
static ReportPart stock(const SaleReturnStock &units)
{
    return {.blocks = {
                {.kind = TagStat,
                 .isHalf = true,
                 .icon = "inventory_2",
                 .label = qsTr("reportrestocked"),
                 .value = qsTr("reportunits", count(units.restockedUnits)),
                 .note = qsTr("reportbacktoinventory")},
                {.kind = TagStat,
                 .isHalf = true,
                 .icon = "storefront",
                 .label = qsTr("reportscrap"),
                 .value = qsTr("reportunits", count(units.damagedScrapUnits)),
                 .note = qsTr("reportloss"),
                 .noteTone = Tone::Lost},
            }};
}

static ReportBlock breakdownRow(const ReturnReasonBreakdown &reason)
{
    // Text and bar both come from the clamped number and so can't disagree, and the bar stays
    // within 0 to 1. From 37.5 come "38%" and 0.375, from 130 come "100%" and 1.
    const double percent = std::clamp(reason.percentage, 0.0, 100.0);
    return {.kind = BarRow,
            .label = reason.reason,
            .value = inr(reason.amount),
            .tone = Tone::Pending,
            .note = QString::number(qRound(percent)) + u'%',
            .fraction = percent / 100};
}

static ReportBlock returnRow(const SaleRecentReturnEntry &entry)
{
    QStringList pills{entry.paymentStatus, entry.paymentMode};
    // A status or mode that the server left empty would otherwise become a pill without text. An
    // empty string equals a null one here, so both kinds go.
    pills.removeAll(QString());
    // There is no note, yet noteTone matters: the pills take their colour from it.
    return {.kind = EntryRow,
            .label = shownPartyName(entry.customerName),
            .aside = entry.contactNumber,
            .value = qsTr("reporttotal", amount(entry.totalAmount)),
            .tone = Tone::Accent,
            .detail = fmtDisplayDate(entry.invoiceDate),
            .noteTone = Tone::Earned,
            .pills = pills,
            .footer = qsTr("reportreason", {{"reason", entry.returnReason}})};
}

ReportBody saleReturnReportBody(const SaleReturnReportData &report)
{
    ReportPart reasons{.isCard = true, .title = qsTr("reportreasons"), .caption = qsTr("reporttopreason")};
    for (const ReturnReasonBreakdown &reason : report.returnReasonBreakdown)
        reasons.blocks += breakdownRow(reason);
    ReportPart entries{.title = qsTr("reportreturnentries"), .caption = qsTr("reportallentries")};
    for (const SaleRecentReturnEntry &entry : report.recentReturnEntries)
        entries.blocks += returnRow(entry);
    return {summary(report.summary), stock(report.stock), reasons, entries};
}
