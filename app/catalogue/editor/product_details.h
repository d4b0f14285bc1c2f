#pragma once
#include "catalogue/codes/barcode.h"
#include "catalogue/codes/item_code.h"
#include "catalogue/form/product_record.h"
#include "catalogue/form/typed_values.h"

// What a product has once: its name, kind, codes, tax and stock. "gst_slab" is its two rates, "18.00+0.00".
class ProductDetails : public TypedValues {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("They are made by their editor")
    Q_PROPERTY(Barcode *barcode READ barcode CONSTANT)
    Q_PROPERTY(ItemCode *itemCode READ itemCode CONSTANT)
    Q_PROPERTY(bool isService READ isService WRITE setService NOTIFY changed)
    Q_PROPERTY(bool isStockKept READ isStockKept NOTIFY changed)
    Q_PROPERTY(bool hasQuantity READ hasQuantity NOTIFY changed)
    Q_PROPERTY(bool hasBatches READ hasBatches NOTIFY changed)
    Q_PROPERTY(bool hasSerialNumbers READ hasSerialNumbers NOTIFY changed)
    Q_PROPERTY(bool isFood READ isFood CONSTANT)
    Q_PROPERTY(bool isTaxed READ isTaxed CONSTANT)
public:
    explicit ProductDetails(QObject *parent);

    void open(const ProductRecord &record);
    QJsonObject form(const StockListDatum &present) const; // of an edit only what was changed

    Barcode *barcode() { return &m_barcode; }
    ItemCode *itemCode() { return &m_itemCode; }
    QCoro::Task<void> askForCodes(); // whether other products have them
    QString faultOfCodes() const;
    void codesGoOut();
    bool isService() const { return text(QStringLiteral("product_type")) == u"2"; }
    void setService(bool service);
    bool isStockKept() const { return !isService() && text(QStringLiteral("is_inventory_manage")) == u"1"; }
    bool hasQuantity() const { return isTracked(u"none"); }
    bool isCounted() const { return m_stockId && hasQuantity() && changes().contains(QStringLiteral("qty")); }
    bool isCountedOver(double stock) const; // by now it is another one than was shown
    bool hasBatches() const { return isTracked(u"batch"); }
    bool hasSerialNumbers() const { return isTracked(u"imei_serial"); }
    static bool isFood();  // the business has a category of food, whichever the product's own is
    static bool isTaxed(); // the business is registered for GST, so that its rate has to be chosen

    static QString slabOf(double gstPercent, double cessPercent);

private:
    bool isTracked(QStringView how) const
    {
        return isStockKept() && text(QStringLiteral("tracking_type")) == how;
    }
    bool isShown(const QString &key) const; // what is not is neither sent nor missing
    void check();
    std::array<ProductCode *, 2> codes() { return {&m_barcode, &m_itemCode}; }

    int m_stockId = 0;
    Barcode m_barcode{this};
    ItemCode m_itemCode{this};
    QString m_inventoryOfGoods = QStringLiteral("1"); // while it is a service
};
