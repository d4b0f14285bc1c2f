#pragma once
#include "catalogue/form/typed_values.h"
#include <QCoroTask>

// The barcode or item code of the product that is edited. The till finds a product by either, and sells
// whichever comes first of two with the same one, so a new one may be no other product's barcode or item
// code.
class ProductCode : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("It is made by its product")
public:
    ProductCode(TypedValues *product, const QString &key) : QObject(product), m_product(product), m_key(key)
    {
    }

    void open(int stockId) { m_stockId = stockId; }
    Q_INVOKABLE void scan() { scanAndAsk(); }

    QString key() const { return m_key; }
    virtual QString fault() const; // names another product that has it, unless it was there before
    QCoro::Task<void> askServer(); // for one that is not in the stock list. Without an answer none has it.
    void goesOut() { m_sent = text(); } // from now on, a product that has it may be this one

Q_SIGNALS:
    void scanned(); // by its button, or as the barcode by a hand scanner
    void asked();

protected:
    TypedValues *product() const { return m_product; }
    int stockId() const { return m_stockId; }
    QString text() const { return m_product->text(m_key); }
    bool isNew() const;

private:
    QString otherProduct() const;
    QCoro::Task<void> scanAndAsk();

    TypedValues *m_product;
    QString m_key;
    int m_stockId = 0;
    QString m_sent;
};
