#include "bills/figures/bill_figures.h"
#include "core/formats/money.h"

using namespace Qt::StringLiterals;

// A GSTIN begins with the number of its state.
static bool crossesStates(const Bill &bill)
{
    const QString ours = bill.bussinessGstNumber.trimmed().left(2).toUpper();
    const QString theirs = bill.gstNumber.trimmed().left(2).toUpper();
    return ours.size() == 2 && theirs.size() == 2 && ours != theirs;
}

static GstBreakdownRow taxOn(double amount, double pct, bool isIgst)
{
    const double tax = utils::gstcalculation(pct, amount, true);
    const double half = isIgst ? 0 : utils::gstcalculation(pct, amount, false);
    return {pct, amount, half, half, isIgst ? tax : 0, tax};
}

static GstBreakdownRow sumOf(const auto &rows)
{
    GstBreakdownRow sum;
    for (const GstBreakdownRow &row : rows) {
        sum.taxableAmount += row.taxableAmount;
        sum.cgst += row.cgst;
        sum.sgst += row.sgst;
        sum.igst += row.igst;
        sum.totalAmount += row.totalAmount;
    }
    return sum;
}

static QList<GstBreakdownRow> computeGstRows(const QList<BillItem> &items, bool isIgst)
{
    std::map<double, double> taxable;
    for (const BillItem &item : items)
        if (item.gstPct > 0) taxable[item.gstPct] += taxableAmountOf(item);
    QList<GstBreakdownRow> rows;
    for (const auto &[pct, amount] : taxable)
        rows += taxOn(amount, pct, isIgst);
    return rows;
}

static ChargeRow chargeRow(const ExtraCharge &charge, bool isIgst, bool showGst)
{
    const GstBreakdownRow taxed = taxOn(charge.amount, charge.gstPct, isIgst);
    return {showGst ? taxed : taxOn(taxed.amountWithTax(), 0, isIgst), charge.chargeName, charge.gstPct};
}

BillFigures::BillFigures(const Bill &bill, const BillSettings &settings)
    : facts(bill, settings),
      isIgst(crossesStates(bill)),
      groups(rateGroups(bill.billItems, settings.showGst))
{
    double taxable = 0, withTax = 0;
    for (const BillItem &item : bill.billItems) {
        totalQty += quantityOf(item);
        taxable += taxableAmountOf(item);
        withTax += itemInclAmt(item);
    }
    subtotal = settings.showGst ? bill.subtotal : withTax;
    if (settings.showGst) gstRows = computeGstRows(bill.billItems, isIgst);
    gstSum = sumOf(gstRows);

    grossTotal = withTax;
    for (const ExtraCharge &charge : bill.extraCharges) {
        charges += chargeRow(charge, isIgst, settings.showGst);
        grossTotal += charge.amount + charge.gstAmount;
    }
    chargesSum = sumOf(charges);

    if (bill.discountValue > 0) {
        const bool isFlat = bill.hasFlatDiscount();
        discountAmt = isFlat ? bill.discountValue : taxable * bill.discountValue / 100;
        discountLabel = u"Discount (%1)"_s.arg(isFlat ? u"Flat"_s : Money::text(bill.discountValue) + u'%');
    }
    roundoffAmount = std::abs(bill.roundoffAmount);
    roundoffType = bill.roundoffType.trimmed();
    netTotal = bill.totalAmount;

    balanceDue = std::max(bill.balanceDueAmount.value_or(0), 0.0);
    const bool isCreditNote = bill.billType == BillType::SaleReturn; // what is due on it, the shop owes
    showsBalanceDue = settings.invoice.showCustomerDueBalance && balanceDue > 0 && !isCreditNote;
}
