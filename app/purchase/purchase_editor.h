#pragma once
#include "cart/pieces/bill_editor.h"
#include "cart/scanning/bill_scanner.h"
#include "purchase/attachment.h"

// The state of PurchaseInvoiceCreateBill: one bill of a supplier, from its first line to F9.
class PurchaseEditor : public BillEditor {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("See BillEditor.")
    Q_PROPERTY(BillScanner *scanner READ scanner CONSTANT)
    Q_PROPERTY(DraftText *invoiceNo READ invoiceNo CONSTANT) // the supplier's
    Q_PROPERTY(Attachment *attachment READ attachment CONSTANT)
public:
    PurchaseEditor();

    BillScanner *scanner() { return &m_scanner; }
    DraftText *invoiceNo() { return &m_invoiceNo; }
    Attachment *attachment() { return &m_attachment; }

    QString page() const override { return QStringLiteral("PurchaseInvoiceCreateBill"); }
    BillTerms terms() const override;
    QCoro::Task<QString> refusal() override;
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

    BillScanner m_scanner{&m_draft};
    DraftText m_invoiceNo{&m_draft};
    Attachment m_attachment{&m_draft};
    QList<QuantityPlace> m_free; // gifts: the user has agreed to book them for nothing
};
