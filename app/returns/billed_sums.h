#pragma once
#include "bills/bill.h"
#include "bills/figures/bill_figures.h"
#include "cart/totals/draft_totals.h"
#include "returns/lines/returned_lines.h"

// Discount, charges and round-off of the original bill, as far as they come back with its goods: of the
// discount a part of the goods takes its share along, the other two go with all of them. Each follows the
// returned lines until the cashier changes it.
class BilledSums : public QObject {
    Q_OBJECT
public:
    BilledSums(BillDraft *draft, const ReturnedLines *items, DraftTotals *totals);

    void takeOver(const Bill &bill); // in place of whatever was typed
    void follow();
    void forget() { m_bill.reset(); }
    double refund() const; // what the returned lines have cost on the bill

Q_SIGNALS:
    void changed(); // there are other charges, or there is a discount now, or none any more

private:
    bool allComesBack() const;
    void followCharges(bool comeBack);
    void followRoundOff(bool isWhole);
    void followDiscount();
    double discountOn(double amount) const;
    double beforeRoundOff(bool isWhole) const;

    const ReturnedLines *const m_items;
    AdditionalCharges *const m_charges;
    DraftTotals *const m_totals;
    std::optional<Bill> m_bill;
    BillFigures m_billed;
    double m_discountShare = 0; // of goods and charges, with their taxes

    // As filled in last. What differs now, the cashier has changed.
    QList<AdditionalChargeItem> m_filledCharges;
    TypedAmounts m_filledRoundOff;
    TypedAmounts m_filledDiscount;
};
