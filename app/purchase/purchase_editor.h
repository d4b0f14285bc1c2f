#pragma once
#include "cart/pieces/bill_date.h"
#include "cart/scanning/bill_scanner.h"
#include "cart/totals/draft_totals.h"
#include "purchase/attachment.h"

// The state of PurchaseInvoiceCreateBill: one bill of a supplier, from its first line to its save.
class PurchaseEditor : public QObject {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(BillDraft *draft READ draft CONSTANT)
    Q_PROPERTY(DraftTotals *totals READ totals CONSTANT)
    Q_PROPERTY(BillDate *date READ date CONSTANT)
    Q_PROPERTY(BillScanner *scanner READ scanner CONSTANT)
    Q_PROPERTY(DraftText *invoiceNo READ invoiceNo CONSTANT) // the supplier's
    Q_PROPERTY(Attachment *attachment READ attachment CONSTANT)
    Q_PROPERTY(DraftText *note READ note CONSTANT)
public:
    explicit PurchaseEditor(QObject *parent = nullptr);

    BillDraft *draft() { return &m_draft; }
    DraftTotals *totals() { return &m_totals; }
    BillDate *date() { return &m_date; }
    BillScanner *scanner() { return &m_scanner; }
    DraftText *invoiceNo() { return &m_invoiceNo; }
    Attachment *attachment() { return &m_attachment; }
    DraftText *note() { return &m_note; }

    BillTerms terms() const; // what the save is handed
    QCoro::Task<void> savePurchaseBill();
    Q_INVOKABLE void save() { savePurchaseBill(); }

Q_SIGNALS:
    void pricesCalled(); // their sheets come

private:
    QList<QuantityPlace> unpriced() const; // without the gifts
    QCoro::Task<bool> mayBookForNothing();
    QCoro::Task<void> enterPrices();
    QCoro::Task<bool> isWholeDiscountMeant();
    QString numberInStock() const;
    QCoro::Task<bool> areNumbersNew();

    BillDraft m_draft{BillType::Purchase, this};
    DraftTotals m_totals{&m_draft, {.limitsDiscount = true, .mayFallBelowZero = true}};
    BillDate m_date{&m_draft, QStringLiteral("dd-MM-yyyy")};
    BillScanner m_scanner{&m_draft};
    DraftText m_invoiceNo{&m_draft};
    Attachment m_attachment{&m_draft};
    DraftText m_note{&m_draft};
    QList<QuantityPlace> m_free; // gifts: the user has agreed to book them for nothing
};
