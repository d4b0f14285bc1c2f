#include "returns/billed_sums.h"
#include "core/formats/money.h"
#include <cmath>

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

// Of what the discount was taken on. One above that has given no more than all of it.
static double discountShare(const BillFigures &billed)
{
    if (!billed.hasDiscount()) return 0;
    const double roundOff = billed.roundoffType == u"-" ? -billed.roundoffAmount : billed.roundoffAmount;
    const double before = billed.netTotal - (billed.hasRoundOff() ? roundOff : 0) + billed.discountAmt;
    return billed.discountAmt < before ? billed.discountAmt / before : 1;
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
    m_billed = BillFigures(bill, {});
    m_discountShare = discountShare(m_billed);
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
    return m_items->takesAnythingBack();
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

void BilledSums::followRoundOff(bool isWhole)
{
    const auto fields = [](const TypedAmounts &typed) {
        return std::tie(typed.roundOffEnabled, typed.roundOffAdd, typed.roundOff);
    };
    if (fields(m_totals->typed()) != fields(m_filledRoundOff)) return;
    const double amount = Money::rounded(refund() - beforeRoundOff(isWhole));
    const QString text = textIfAny(std::abs(amount));
    m_totals->setRoundOffEnabled(!text.isEmpty());
    m_totals->setRoundOffAdd(amount > 0);
    m_totals->setRoundOff(text);
    m_filledRoundOff = m_totals->typed();
}

double BilledSums::beforeRoundOff(bool isWhole) const
{
    const double charges = isWhole ? m_billed.chargesSum.amountWithTax() : 0;
    const double before = Money::rounded(m_items->subtotal() + charges);
    return before - std::min(Money::rounded(discountOn(before)), before);
}

// All that was billed comes to the bill's total, and a part of it to no more than that.
double BilledSums::refund() const
{
    return allComesBack() ? m_billed.netTotal : std::min(beforeRoundOff(false), m_billed.netTotal);
}

void BilledSums::followDiscount()
{
    const auto fields = [](const TypedAmounts &typed) {
        return std::tie(typed.discount, typed.discountIsPercent);
    };
    if (!m_bill || fields(m_totals->typed()) != fields(m_filledDiscount)) return;
    const QString text = textIfAny(Money::rounded(discountOn(m_totals->figures().grandTotal)));
    const bool appears = text.isEmpty() != m_filledDiscount.discount.isEmpty();
    m_totals->setDiscountAmount(text);
    m_filledDiscount = m_totals->typed();
    if (appears) Q_EMIT changed();
}

// A percentage was taken on the goods without their taxes.
double BilledSums::discountOn(double amount) const
{
    if (m_bill->hasFlatDiscount()) return amount * m_discountShare;
    double goods = 0;
    for (const ReturnLineItem &line : m_items->rows())
        goods += line.lineTotal() / (1 + line.gstPct / 100);
    return goods * m_bill->discountValue / 100;
}
