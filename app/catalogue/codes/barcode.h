#pragma once
#include "catalogue/codes/product_code.h"

// What a hand scanner reads in the product editor.
class Barcode : public ProductCode {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("It is made by its product")
public:
    explicit Barcode(TypedValues *product) : ProductCode(product, QStringLiteral("barcode")) {}

    Q_INVOKABLE void take(const QString &code) { takeScanned(code); } // asks before it replaces another one

private:
    QCoro::Task<void> takeScanned(QString code);
};
