#include "returns/billed_sums.h"
#include "bills/figures/bill_figures.h"
#include "core/formats/money.h"

using namespace Qt::StringLiterals;

BilledSums::BilledSums(BillDraft *draft, const ReturnedLines *items, DraftTotals *totals)
    : QObject(draft),
      m_items(items),
      m_charges(draft->additionalCharges()),
      m_totals(totals)
{
    connect(m_charges, &AdditionalCharges::changed, this, &BilledSums::followDiscount);
}

static QString textIfAny(double amount)
{
    return amount > 0 ? Money::fmt(amount) : QString();
}

static bool isPercentage(const Bill &bill)
{
    return bill.discountType == u"percent" || bill.discountType == u"percentage";
}

// Of what the discount was taken on. One above that has given no more than all of it.
static double discountShare(const Bill &bill)
{
    if (bill.discountValue <= 0) return 0;
    const double roundOff = bill.roundoffType == u"+" ? bill.roundoffAmount : -bill.roundoffAmount;
    const double before = BillFigures(bill, {}).netTotal - roundOff + bill.discountValue;
    return bill.discountValue < before ? bill.discountValue / before : 1;
}

// Opening the section has begun an empty one.
static QList<AdditionalChargeItem> written(const AdditionalCharges &charges)
{
    QList<AdditionalChargeItem> rows = charges.rows();
    rows.removeIf([](const auto &row) { return row.name.isEmpty() && row.amountText.isEmpty(); });
    return rows;
}

static void removeAll(AdditionalCharges *charges)
{
    for (const AdditionalChargeItem &charge : QList(charges->rows()))
        charges->remove(charge.chargeId);
}

void BilledSums::takeOver(const Bill &bill)
{
    m_bill.reset();
    removeAll(m_charges);
    m_filledCharges.clear();
    m_totals->setRoundOffEnabled(false);
    m_totals->setRoundOffAdd(false);
    m_totals->setRoundOff({});
    m_totals->setDiscountAmount({});
    m_filledRoundOff = m_filledDiscount = m_totals->typed();

    m_bill = bill;
    m_discountShare = discountShare(bill);
    follow();
    Q_EMIT changed();
}

void BilledSums::follow()
{
    if (!m_bill) return;
    const bool isWhole = allComesBack();
    followCharges(isWhole);
    followRoundOff(isWhole);
    followDiscount();
}

bool BilledSums::allComesBack() const
{
    for (int place = 0; place < m_bill->billItems.size(); ++place) {
        const ReturnLineItem *line = m_items->find(place);
        if (!line || line->effectiveReturnQty() < line->billedQty) return false;
    }
    return true;
}

void BilledSums::followCharges(bool comeBack)
{
    const QList<ExtraCharge> charges = comeBack ? m_bill->extraCharges : QList<ExtraCharge>();
    if (written(*m_charges) != m_filledCharges || charges.isEmpty() == m_filledCharges.isEmpty()) return;

    removeAll(m_charges);
    for (const ExtraCharge &charge : charges) {
        const int id = m_charges->add(charge.chargeName, textIfAny(charge.amount));
        m_charges->setGstSlab(id, {.gstPercent = charge.gstPct, .totalPercent = charge.gstPct});
    }
    m_filledCharges = written(*m_charges);
    Q_EMIT changed();
}

void BilledSums::followRoundOff(bool comesBack)
{
    const auto fields = [](const TypedAmounts &typed) {
        return std::tie(typed.roundOffEnabled, typed.roundOffAdd, typed.roundOff);
    };
    if (fields(m_totals->typed()) != fields(m_filledRoundOff)) return;
    const double amount = comesBack ? m_bill->roundoffAmount : 0;
    m_totals->setRoundOffEnabled(amount > 0);
    m_totals->setRoundOffAdd(amount > 0 && m_bill->roundoffType == u"+");
    m_totals->setRoundOff(textIfAny(amount));
    m_filledRoundOff = m_totals->typed();
}

void BilledSums::followDiscount()
{
    const auto fields = [](const TypedAmounts &typed) {
        return std::tie(typed.discount, typed.discountIsPercent);
    };
    if (!m_bill || fields(m_totals->typed()) != fields(m_filledDiscount)) return;
    const QString text = textIfAny(Money::rounded(discount()));
    const bool appears = text.isEmpty() != m_filledDiscount.discount.isEmpty();
    m_totals->setDiscountAmount(text);
    m_filledDiscount = m_totals->typed();
    if (appears) Q_EMIT changed();
}

// A percentage was taken on the goods without their taxes.
double BilledSums::discount() const
{
    if (!isPercentage(*m_bill)) return m_totals->figures().grandTotal * m_discountShare;
    double goods = 0;
    for (const ReturnLineItem &line : m_items->rows())
        goods += line.lineTotal() / (1 + line.gstPct / 100);
    return goods * m_bill->discountValue / 100;
}
