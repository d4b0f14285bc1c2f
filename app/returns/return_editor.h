#pragma once
#include "bills/bill.h"
#include "cart/pieces/bill_date.h"
#include "cart/pieces/draft_text.h"
#include "cart/totals/draft_totals.h"
#include "returns/lines/returned_lines.h"
#include <QCoroTask>

// The state of SaleReturnCreateBill: one credit note, from the pick of its original bill to its save.
class ReturnEditor : public QObject {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(BillDraft *draft READ draft CONSTANT)
    Q_PROPERTY(ReturnedLines *items READ items CONSTANT)
    Q_PROPERTY(DraftTotals *totals READ totals CONSTANT)
    Q_PROPERTY(BillDate *date READ date CONSTANT)
    Q_PROPERTY(DraftText *note READ note CONSTANT)
    Q_PROPERTY(QString paymentMode READ paymentMode WRITE setPaymentMode NOTIFY paymentModeChanged)
    // Empty: none is picked.
    Q_PROPERTY(QString originalBillLabel READ originalBillLabel NOTIFY originalChanged)
public:
    explicit ReturnEditor(QObject *parent = nullptr);

    BillDraft *draft() { return &m_draft; }
    ReturnedLines *items() { return &m_items; }
    DraftTotals *totals() { return &m_totals; }
    BillDate *date() { return &m_date; }
    DraftText *note() { return &m_note; }

    QString paymentMode() const { return m_paymentMode; } // "cash", "upi", "card" or "due"
    void setPaymentMode(const QString &mode);

    QString originalBillLabel() const;
    QList<BillItem> billItems() const { return m_original ? m_original->billItems : QList<BillItem>(); }
    void takeOver(const Bill &original);

    Q_INVOKABLE void pickBill() { pickOriginalBillThenSelectItems(); }
    Q_INVOKABLE void addItems() { m_original ? openSelectItemsSheet() : pickBill(); }

    BillTerms terms() const; // what the save is handed
    QCoro::Task<void> saveCreditNote();
    Q_INVOKABLE void save() { saveCreditNote(); }

Q_SIGNALS:
    void paymentModeChanged();
    void originalChanged();

private:
    QCoro::Task<void> pickOriginalBillThenSelectItems();
    void openSelectItemsSheet();
    void prefillChargesFromBill(const Bill &bill);
    void beginAnew();

    BillDraft m_draft{BillType::SaleReturn, this};
    ReturnedLines m_items{&m_draft};
    DraftTotals m_totals{&m_draft, {.discountsCharges = false, .limitsDiscount = true}};
    BillDate m_date{&m_draft, QStringLiteral("dd-MM-yyyy")};
    DraftText m_note{&m_draft};
    QString m_paymentMode;
    std::optional<Bill> m_original;
};
