#pragma once
#include "bills/bill.h"
#include "cart/pieces/bill_editor.h"
#include "returns/billed_sums.h"

// The state of SaleReturnCreateBill: one credit note, from the pick of its original bill to F9.
class ReturnEditor : public BillEditor {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("See BillEditor.")
    Q_PROPERTY(ReturnedLines *items READ items CONSTANT)
    Q_PROPERTY(QString paymentMode READ paymentMode WRITE setPaymentMode NOTIFY paymentModeChanged)
    // These two are empty when no bill is picked, the second also when it is paid.
    Q_PROPERTY(QString originalBillLabel READ originalBillLabel NOTIFY originalChanged)
    Q_PROPERTY(QString unpaidOfBill READ unpaidOfBill NOTIFY originalChanged)
    // What a walk-in customer gets of a refund that goes to the ledger, for what he never paid is taken off.
    // Empty elsewhere: a party's goes to his older debts first.
    Q_PROPERTY(QString toGiveBack READ toGiveBack NOTIFY toGiveBackChanged)
public:
    ReturnEditor();

    ReturnedLines *items() { return &m_items; }

    // "cash", "upi", "card" or "due". No money goes out by itself for a bill that has not been paid.
    QString paymentMode() const;
    void setPaymentMode(const QString &mode);

    QString originalBillLabel() const;
    QString unpaidOfBill() const;
    QString toGiveBack() const;
    QList<BillItem> billItems() const { return m_original ? m_original->billItems : QList<BillItem>(); }
    void takeOver(const Bill &original);

    Q_INVOKABLE void pickBill() { pickOriginalBillThenSelectItems(); }
    Q_INVOKABLE void addItems() { m_original ? openSelectItemsSheet() : pickBill(); }

    QString page() const override { return QStringLiteral("SaleReturnCreateBill"); }
    BillTerms terms() const override;
    QCoro::Task<void> saveCreditNote();
    Q_INVOKABLE void save() { saveCreditNote(); }

Q_SIGNALS:
    void paymentModeChanged();
    void originalChanged();
    void toGiveBackChanged();
    void sumsTakenOver(); // the charges of the bill or its discount, or they have gone again

private:
    QCoro::Task<void> pickOriginalBillThenSelectItems();
    void openSelectItemsSheet();
    double unpaid() const;

    ReturnedLines m_items{&m_draft};
    BilledSums m_billedSums{&m_draft, &m_items, &m_totals};
    QString m_chosenMode; // empty: the bill decides
    std::optional<Bill> m_original;
};
