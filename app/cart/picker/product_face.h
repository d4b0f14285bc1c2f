#pragma once
#include "cart/draft/draft_line.h"

// What a row or card of the picker says of a product. A text is empty where it is not to be shown.
struct ProductFace {
    Q_GADGET
    QML_VALUE_TYPE(productFace)
    Q_PROPERTY(QString title MEMBER title CONSTANT)
    Q_PROPERTY(QString initial MEMBER initial CONSTANT)
    Q_PROPERTY(QString picture MEMBER picture CONSTANT)
    Q_PROPERTY(QString price MEMBER price CONSTANT)
    Q_PROPERTY(QString pricePerUnit MEMBER pricePerUnit CONSTANT)
    Q_PROPERTY(QString purchasePrice MEMBER purchasePrice CONSTANT)
    Q_PROPERTY(QString onHand MEMBER onHand CONSTANT)
    Q_PROPERTY(QString details MEMBER details CONSTANT)
    Q_PROPERTY(int foodType MEMBER foodType CONSTANT)
    Q_PROPERTY(bool showLowStock MEMBER showLowStock CONSTANT)
    Q_PROPERTY(bool namesUnit MEMBER namesUnit CONSTANT)
    Q_PROPERTY(bool isBatchTracked MEMBER isBatchTracked CONSTANT)
    Q_PROPERTY(bool isSerialTracked MEMBER isSerialTracked CONSTANT)
public:
    // The price by which this type of bill goes is the line's, if there is one: it follows unit and price
    // sheet.
    static ProductFace of(const StockListDatum &record, const DraftLine &line = {},
                          BillType type = BillType::Sale);

    QString title;
    QString initial; // stands in for a missing picture
    QString picture;
    QString price; // "₹120.00", by which this type of bill goes; of several units or loose, "₹70.00/HALF"
    QString pricePerUnit;  // "₹120.00/kg"
    QString purchasePrice; // "Buy: ₹96.00/kg"
    QString onHand;        // "Qty: 82 kg"
    QString details;       // that, the tax and the HSN
    int foodType = 0;
    bool showLowStock = false;
    bool namesUnit = false;
    bool isBatchTracked = false;
    bool isSerialTracked = false;

    bool operator==(const ProductFace &) const = default;
};
