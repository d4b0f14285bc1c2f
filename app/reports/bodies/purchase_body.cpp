/*
 * Turns the figures of a purchase report into three parts: a summary card, a row for each top
 * vendor and a row for each recent bill. purchaseReportBody is the way in. It walks the report's
 * lists in the order in which they came and has a static helper make one block of each entry. The
 * helpers format amounts, counts and dates, so that a block holds finished texts. A list without
 * entries leaves its part without blocks, and ReportPageState::body then drops that part.
 */
#include "reports/bodies/bodies.h"
#include "reports/bodies/wording.h"
#include "reports/records/purchase_report.h"

using namespace wording;
using enum ReportBlock::Kind;
using Money::inr;

// The first two blocks name no kind and so are BigStat, the default. Designated initialisers have
// to keep the order in which ReportBlock declares its fields.
static ReportPart summary(const PurchaseReportSummary &sum)
{
    return {.isCard = true,
            .title = qsTr("reportpurchasesummary"),
            .pill = qsTr("reporttransactions", count(sum.totalTransactions)),
            .blocks = {
                {.isHalf = true, .label = qsTr("reporttotalpurchases"), .value = inr(sum.totalPurchases)},
                {.isHalf = true,
                 .label = qsTr("reportpendingdues"),
                 .value = inr(sum.pendingDues),
                 .tone = Tone::Owed},
                {.kind = MiniStatBox,
                 .isHalf = true,
                 .icon = "inventory_2",
                 .label = qsTr("reportstockreceived"),
                 .value = qsTr("reportproducts", count(sum.stockReceived)),
                 .note = qsTr("reportacross", count(sum.totalProducts))},
                {.kind = MiniStatBox,
                 .isHalf = true,
                 .icon = "percent",
                 .label = qsTr("reportinputtax"),
                 .value = inr(sum.inputTax),
                 .note = qsTr("reportclaimable"),
                 .noteTone = Tone::Earned},
            }};
}

static ReportBlock vendorRow(const TopVendor &vendor)
{
    QString status = vendor.paymentStatus;
    // The server's status decides if there is one: "Fully Paid" is paid, "Partial" is not,
    // whatever the due amount says. Without a status a due below 1 counts as paid, so 0.40 does
    // and 250 does not.
    const bool isPaid =
        status.isEmpty() ? vendor.dueAmount < 1 : status.contains(u"fully", Qt::CaseInsensitive);
    // Only now may the text be filled in, for the line above must search the server's words and
    // not a translated one.
    if (status.isEmpty())
        status = isPaid ? qsTr("reportfullypaid") : qsTr("reportdue", amount(vendor.dueAmount));
    return {.kind = EntryRow,
            .icon = "person",
            .label = vendor.vendorName,
            .value = inr(vendor.totalPurchase),
            .detail = qsTr("reportpurchasebills", count(vendor.purchaseBills)),
            .noteTone = isPaid ? Tone::Earned : Tone::Pending,
            .pills = {status}};
}

// With neither icon nor rank the row shows the vendor's initial. A missing date or time drops out
// together with its dot.
static ReportBlock entryCard(const RecentPurchaseBill &bill)
{
    return {.kind = EntryRow,
            .label = bill.vendorName,
            .value = qsTr("reporttotal", amount(bill.totalAmount)),
            .tone = Tone::Accent,
            .detail = dotted({fmtDisplayDate(bill.invoiceDate), bill.invoiceTime})};
}

ReportBody purchaseReportBody(const PurchaseReportData &report)
{
    ReportPart vendors{.title = qsTr("reporttopvendors"), .caption = qsTr("reportallsuppliers")};
    for (const TopVendor &vendor : report.topVendors)
        vendors.blocks += vendorRow(vendor);
    ReportPart bills{.title = qsTr("reportinwardbills"), .caption = qsTr("reportviewall")};
    for (const RecentPurchaseBill &bill : report.recentPurchaseBills)
        bills.blocks += entryCard(bill);
    return {summary(report.summary), vendors, bills};
}
