#pragma once
#include "business/product_name.h"
#include "stock/records/batch.h"
#include "stock/records/imei_datum.h"
#include <QtQml/qqmlregistration.h>

// A menu label that a product carries.
struct StockLabel : Record<StockLabel> {
    int id = 0;
    Word colorCode;
    Word labelName;

    void fields(Fields &json);
    bool operator==(const StockLabel &) const = default;
};

// A product as the server has it; nothing of a bill is kept here. A shop may have 100,000, so it holds only
// what lists and bills need: whoever edits a product reads it afresh. Prices include tax.
struct StockListDatum : Record<StockListDatum> {
    Q_GADGET
    QML_VALUE_TYPE(stockListDatum)
    Q_PROPERTY(int stockId MEMBER stockId CONSTANT)
    Q_PROPERTY(QString fullName READ fullName CONSTANT)
    Q_PROPERTY(QString thumbnail MEMBER thumbnail CONSTANT)
    Q_PROPERTY(double qtyOnHand MEMBER qtyOnHand CONSTANT)
public:
    enum class Tracking { None, Batch, ImeiSerial };

    int stockId = 0; // a request has sentId() in its place
    int productId = 0;
    int variantId = 0; // 0: none
    int subCategoryId = 0;
    int productType = 0;
    int foodType = 0;
    int isInventoryManage = 1;
    int iskotAllow = 0;
    int isLowStock = 0;
    int lowStockAlert = 0;
    Tracking trackingType = Tracking::None;
    double qtyOnHand = 0;
    std::optional<double> salePrice; // none: it is asked for before a sale
    double purchasePrice = 0;
    double mrp = 0; // 0: none
    double gstPercent = 0;
    double cessPercent = 0;
    QString productName;
    QString variantName;
    QString sku;
    QString barcode;
    QString thumbnail;
    Word hsn;
    Word unitType;
    QList<StockUnit> units;
    QList<Batch> batches;
    QList<ImeiDatum> imei; // also the sold ones
    QList<StockLabel> label;

    QString fullName() const { return fullProductName(productName, variantName); }
    bool isGoods() const { return productType == 1; }
    bool isService() const { return productType == 2; }
    bool isStockKept() const { return isInventoryManage != 2; }
    bool isPricedByUnit() const; // a price of it says nothing without the unit: it has several, or is loose
    bool namesUnit() const { return isStockKept() || isPricedByUnit(); } // a dish only where it has sizes
    bool hasBatches() const { return trackingType == Tracking::Batch && !batches.isEmpty(); }
    bool hasSerialNumbers() const { return trackingType == Tracking::ImeiSerial; }

    // Null where there is none.
    const StockUnit *baseUnit() const; // in which it is counted; where none is marked, the first
    const StockUnit *saleUnit() const; // with which a line of a sale begins
    const StockUnit *purchaseUnit() const;
    const StockUnit *unit(int unitId) const;
    const Batch *batch(int batchId) const;

    // No unit, batch or serial number was left out because it can't be read.
    bool hasAllRowsOf(const QJsonObject &json) const;

    static int stockIdIn(const QJsonObject &json); // of a product that need not be readable

    void fields(Fields &json);
    bool operator==(const StockListDatum &) const = default;

private:
    void idFields(Fields &json);
};

Q_DECLARE_TYPEINFO(StockListDatum, Q_RELOCATABLE_TYPE); // the list grows without touching each record
