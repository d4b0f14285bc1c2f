#pragma once
#include "catalogue/form/typed_values.h"
#include <QCoroTask>

// The barcode of the product that is edited. The till sells whichever comes first of two products with the
// same one, so a new one may be no other product's barcode or item code.
class Barcode : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("It is made by its product")
public:
    explicit Barcode(TypedValues *product) : QObject(product), m_product(product) {}

    void open(int stockId) { m_stockId = stockId; }
    Q_INVOKABLE void take(const QString &code) { takeScanned(code); } // asks before it replaces another one

    QString fault() const;         // names another product that has it, unless it was there before
    QCoro::Task<void> askServer(); // for one that is not in the stock list. Without an answer none has it.
    void goesOut() { m_sent = text(); } // from now on, a product that has it may be this one

Q_SIGNALS:
    void asked();

private:
    QString text() const { return m_product->text(QStringLiteral("barcode")); }
    bool isNew() const;
    QString otherProduct() const;
    QCoro::Task<void> takeScanned(QString code);

    TypedValues *m_product;
    int m_stockId = 0;
    QString m_sent;
};
