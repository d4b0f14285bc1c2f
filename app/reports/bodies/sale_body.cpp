/*
 * Turns the figures of a sale report into four parts: the summary with the payment modes, the
 * sales by time of day, the top categories and the top products. saleReportBody calls one static
 * helper for each part and returns the parts in the order of the page. The helpers share no state
 * and don't sort, so rows and ranks follow the lists as they came. Only the bars need a look at
 * the whole list first, since their lengths are relative to the largest amount.
 */
#include "reports/bodies/bodies.h"
#include "reports/bodies/wording.h"
#include "reports/records/sale_report.h"

using namespace wording;
using enum ReportBlock::Kind;
using Money::inr;

// The tone colours the tile of a TagStat, not its value; Plain serves the tags that carry no
// judgement.
static ReportBlock moneyTag(const QString &icon, const QString &label, double rupees, Tone tone = Tone::Plain)
{
    return {
        .kind = TagStat, .isHalf = true, .icon = icon, .label = label, .value = inr(rupees), .tone = tone};
}

// totalTransactions stands here twice, in the pill and as the number of bills. A net profit of
// exactly 0 still has the tone of a gain; only one below 0 is shown as a loss.
static ReportPart summary(const SaleReportSummary &sum, const PaymentModeBreakdown &paid)
{
    return {
        .isCard = true,
        .title = qsTr("reportsalessummary"),
        .pill = qsTr("reporttransactions", count(sum.totalTransactions)),
        .blocks = {
            {.isHalf = true, .label = qsTr("reportgrosssales"), .value = inr(sum.totalGrossSales)},
            {.isHalf = true,
             .label = qsTr("reportnetprofit"),
             .value = inr(sum.netProfit),
             .tone = sum.netProfit < 0 ? Tone::Lost : Tone::Earned},
            {.kind = MiniStatBox,
             .isHalf = true,
             .icon = "description",
             .label = qsTr("reporttotalbills"),
             .value = qsTr("reportreceipts", count(sum.totalTransactions)),
             .note = qsTr("reportreceived", amount(sum.receivedAmount))},
            {.kind = MiniStatBox,
             .isHalf = true,
             .icon = "percent",
             .label = qsTr("reporttaxdiscounts"),
             .value = inr(sum.totalTax),
             .note = qsTr("reportdiscgiven", amount(sum.totalDiscount)),
             .noteTone = Tone::Lost},
            moneyTag("payments", qsTr("reportcashsales"), paid.cash),
            moneyTag("credit_card", qsTr("reportcard"), paid.card),
            moneyTag("qr_code", qsTr("reportupi"), paid.upi),
            moneyTag("account_balance_wallet", qsTr("reportcustomerdues"), sum.customerDue, Tone::Pending),
        }};
}

static ReportPart shifts(const QList<PaymentShiftBreakdown> &all)
{
    // Starts at 1 and not at 0, so that a day without sales doesn't divide by zero below. Amounts
    // of 200, 500 and 50 make 500 the largest and the bars 0.4, 1 and 0.1 long.
    double largest = 1;
    for (const PaymentShiftBreakdown &shift : all)
        largest = std::max(largest, shift.amount);

    ReportPart part{.isCard = true, .title = qsTr("reportsalesbytime")};
    // A negative amount gets a bar of length 0, as a fraction has to lie between 0 and 1, but its
    // text still shows the amount.
    for (const PaymentShiftBreakdown &shift : all)
        part.blocks += ReportBlock{.kind = BarRow,
                                   .label = shift.shift,
                                   .value = qsTr("reportamountofbills", {{"amount", inr(shift.amount)},
                                                                         {"count", shift.transactionCount}}),
                                   .tone = Tone::Accent,
                                   .fraction = std::max(0.0, shift.amount / largest)};
    return part;
}

// Amount, items sold and percentage may each be missing, as when the server sends no more than a
// category's name. Their texts then stay empty, since a 0 would pass for a real figure. A category
// without a name gets a general word for its label.
static ReportPart categories(const QList<TopCategory> &all)
{
    ReportPart part{.title = qsTr("reporttopcategories"), .caption = qsTr("reportviewall")};
    for (const TopCategory &one : all)
        part.blocks += ReportBlock{
            .kind = EntryRow,
            .label = one.categoryName.isEmpty() ? qsTr("reportcategory") : one.categoryName,
            .value = one.amount ? inr(*one.amount) : QString(),
            .detail = one.itemsSold ? qsTr("reportitemssold", count(*one.itemsSold)) : QString(),
            .note = one.percentage ? qsTr("reportoftotal", {{"percent", *one.percentage}}) : QString(),
            .noteTone = Tone::Earned};
    return part;
}

static ReportPart products(const QList<TopProduct> &all)
{
    ReportPart part{.title = qsTr("reporttopproducts")};
    // Counts before use, so the first product has rank 1. Rank 0 means that there is none, and the
    // row would show an initial in its place.
    for (int rank = 0; const TopProduct &product : all)
        part.blocks += ReportBlock{.kind = EntryRow,
                                   .rank = ++rank,
                                   .label = product.productName,
                                   .value = inr(product.totalAmount),
                                   .detail = qsTr("reportqtysold", count(product.qtySold))};
    return part;
}

ReportBody saleReportBody(const SaleReportData &report)
{
    return {summary(report.summary, report.paymentModeBreakdown), shifts(report.paymentShiftBreakdown),
            categories(report.topCategories), products(report.topProducts)};
}
